namespace Orvel.Engine;

/// <summary>
/// What a routine can wait for. Besides these: null for the next frame, another <see cref="Routine"/>, an <see cref="AsyncOperation"/>,
/// or any enumerator, which is then stepped once a frame until it ends.
/// </summary>
public abstract class Wait
{
    /// <summary>Goes on when the pictures of this frame are drawn.</summary>
    public static readonly Wait EndOfFrame = new FrameEndWait();

    /// <summary>Waits for seconds of game time.</summary>
    public static Wait Seconds(float seconds) => new TimeWait(seconds, false);

    /// <summary>Waits for seconds that the time scale doesn't touch.</summary>
    public static Wait RealSeconds(float seconds) => new TimeWait(seconds, true);

    public static Wait Until(Func<bool> condition) => new ConditionWait(condition, true);

    public static Wait While(Func<bool> condition) => new ConditionWait(condition, false);

    /// <summary>Called when a routine begins to wait, also when the same wait is used again.</summary>
    public abstract WaitState Begin();

    /// <summary>Called once a frame; true when the wait is over.</summary>
    public abstract bool IsOver(in WaitState state);

    private sealed class FrameEndWait : Wait
    {
        public override WaitState Begin() => default;

        public override bool IsOver(in WaitState state) => true;
    }

    private sealed class TimeWait(float seconds, bool real) : Wait
    {
        public override WaitState Begin() => new(Now() + seconds);

        public override bool IsOver(in WaitState state) => Now() >= state.Until;

        private double Now() => real ? Doors.Clock.UnscaledTime : Doors.Clock.Time;
    }

    private sealed class ConditionWait(Func<bool> condition, bool wanted) : Wait
    {
        public override WaitState Begin() => default;

        public override bool IsOver(in WaitState state) => condition() == wanted;
    }
}

/// <summary>What one routine remembers of its present wait.</summary>
public readonly record struct WaitState(double Until);

/// <summary>Something that goes on in the background and completes on the main thread.</summary>
public class AsyncOperation
{
    private Action<AsyncOperation>? _completed;

    public bool IsDone { get; private set; }

    /// <summary>How far it is, 0 to 1.</summary>
    public virtual float Progress { get; protected internal set; }

    /// <summary>Raised on the main thread; a handler added after completion runs at once.</summary>
    public event Action<AsyncOperation> Completed
    {
        add
        {
            if (IsDone) value(this);
            else _completed += value;
        }
        remove => _completed -= value;
    }

    protected internal void Complete()
    {
        if (IsDone) return;
        Progress = 1f;
        IsDone = true;
        var completed = _completed;
        _completed = null;
        completed?.Invoke(this);
    }
}
