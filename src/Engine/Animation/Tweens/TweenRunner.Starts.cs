namespace Orvel.Engine;

// Values are floats, vectors or colours.
public sealed partial class TweenRunner
{
    /// <summary>Hands the values from one to another to a setter.</summary>
    public Tween Value<TValue>(TValue from, TValue to, float seconds, Action<TValue> set) where TValue : unmanaged =>
        new(StartCalls(TweenChannel.Calls<TValue>.Shared, null, set, to, seconds).From(from));

    /// <summary>
    /// The same for a setter that is handed its target, and so can be a static lambda that captures nothing. The tween ends with the target.
    /// </summary>
    public Tween Value<TTarget, TValue>(TTarget target, TValue from, TValue to, float seconds, Action<TTarget, TValue> set)
        where TTarget : class where TValue : unmanaged =>
        new(StartCalls(TweenChannel.Calls<TTarget, TValue>.Shared, target, set, to, seconds).From(from));

    /// <summary>Leads a value to another from where it is when the tween begins.</summary>
    public Tween To<TValue>(Func<TValue> get, Action<TValue> set, TValue to, float seconds) where TValue : unmanaged =>
        new(StartCalls(TweenChannel.Calls<TValue>.Shared, null, set, to, seconds).FromNow(get));

    /// <summary>The same for lambdas that are handed their target.</summary>
    public Tween To<TTarget, TValue>(TTarget target, Func<TTarget, TValue> get, Action<TTarget, TValue> set, TValue to, float seconds)
        where TTarget : class where TValue : unmanaged =>
        new(StartCalls(TweenChannel.Calls<TTarget, TValue>.Shared, target, set, to, seconds).FromNow(get));

    /// <summary>Hands the swings of a shake to a setter, from zero and back to zero.</summary>
    public Tween Shake(Vector3 strength, float seconds, Action<Vector3> set, float swingsASecond = 10f, float randomness = 90f) =>
        new(StartCalls(TweenChannel.Calls<Vector3>.Shared, null, set, Vector3.Zero, seconds)
            .From(Vector3.Zero).Shaking(strength, swingsASecond, randomness));

    /// <summary>Calls something later.</summary>
    public Tween After(float seconds, Action call) => new Tween(Start(null, TweenChannel.None, default, seconds)).Done(call);

    /// <summary>Starts a tween that leads what the channel reads to a goal.</summary>
    internal ValueTween Start(object? target, TweenChannel channel, Vector4 goal, float seconds)
    {
        var job = RentValue();
        job.Target = target;
        job.Channel = channel;
        job.Goal = goal;
        job.Pace = MathF.Max(0f, seconds);
        job.ReadsStart = true;
        return job;
    }

    private ValueTween StartCalls<TValue>(TweenChannel channel, object? target, Delegate set, TValue to, float seconds) where TValue : unmanaged
    {
        var job = Start(target, channel, TweenChannel.ToVector(to), seconds);
        job.Setter = set;
        job.Owner = set.Target as EngineObject;
        return job;
    }
}
