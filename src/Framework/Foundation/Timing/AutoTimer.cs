namespace Orvel.Timing;

/// <summary>A timer that ticks by itself, ahead of all components, until it is disposed.</summary>
public class AutoTimer : BaseTimer
{
    public AutoTimer(float startTime = 0f, bool useUnscaledTime = false)
        : base(startTime, useUnscaledTime) => TimingPlayerLoop.Updated += UpdateTime;

    protected override void Dispose(bool disposing)
    {
        if (Disposed) return;
        base.Dispose(disposing);
        TimingPlayerLoop.Updated -= UpdateTime;
    }
}

/// <summary>A timer whose owner calls <see cref="ManagedUpdate"/> once a frame.</summary>
public class ManagedTimer(float startTime = 0f, bool useUnscaledTime = false) : BaseTimer(startTime, useUnscaledTime)
{
    public void ManagedUpdate() => UpdateTime();
}
