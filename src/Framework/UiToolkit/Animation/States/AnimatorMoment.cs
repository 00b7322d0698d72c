namespace Orvel.Animations;

/// <summary>Raises an event when a state passes a certain time.</summary>
public sealed class AnimatorMoment : AnimatorBehaviour, IDisposable
{
    private bool _hasTriggered;
    private bool _hasTriggeredForIteration;

    /// <summary>After <see cref="Event"/>.</summary>
    public event AnimatorStateEvent? Triggered;

    public ScriptableAnimatorStateEvent? Event { get; init; }

    /// <summary>0 to 1.</summary>
    public float NormalizedTime { get; init => field = Numbers.Clamp01(value); }

    /// <summary>In every so many loops, beginning with the first.</summary>
    public int IterationInterval { get; init => field = Math.Max(1, value); } = 1;

    /// <summary>Once for each visit of the state.</summary>
    public bool IsOneShot { get; init; }

    /// <summary>Only while this number of the animator is at least the first value and below the second.</summary>
    public (string Name, float MinValue, float MaxValue)? Parameter { get; init; }

    public void Dispose() => Triggered = null;

    protected override void OnDestroy() => Dispose();

    protected override void OnLooped(IAnimatorStateEventArgs args)
    {
        base.OnLooped(args);
        _hasTriggeredForIteration = false;
    }

    protected override void OnMoment(StateMachineBehaviourFlags moment, IAnimatorStateEventArgs args)
    {
        if (moment == StateMachineBehaviourFlags.OnStateEnter) _hasTriggered = _hasTriggeredForIteration = false;
        if (moment != StateMachineBehaviourFlags.OnStateUpdate || _hasTriggeredForIteration || (IsOneShot && _hasTriggered)) return;
        if (Iteration % IterationInterval != 0 || args.StateInfo.NormalizedTime - Iteration < NormalizedTime) return;
        if (Parameter is var (name, least, limit) && args.Animator.GetFloat(name) is var value && (value < least || value >= limit)) return;
        _hasTriggered = _hasTriggeredForIteration = true;
        Event?.Invoke(args);
        Triggered?.Invoke(this, args);
    }
}
