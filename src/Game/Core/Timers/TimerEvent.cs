namespace Orvel.Racing.Core;

/// <summary>What hears a timer that several things share; see <see cref="TimersHandler"/>.</summary>
public abstract class TimerEvent
{
    protected ManualUpdateTimer? m_ManualTimer;

    /// <summary>Takes the idle timer; an override starts it with its period.</summary>
    public virtual void RegisterTimer(ManualUpdateTimer timer) => m_ManualTimer = timer;

    public virtual void CleanUp() => m_ManualTimer = null;

    public abstract void HookOnTimerDone();

    public abstract void HookOnTimerUpdate();
}
