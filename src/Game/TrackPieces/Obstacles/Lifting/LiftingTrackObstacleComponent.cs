namespace Orvel.Racing.TrackPieces;

/// <summary>A press or a saw: lifted, lowered, and round again. What is broken stays down until it is whole.</summary>
public abstract class LiftingTrackObstacleComponent : TrackObstacleComponent
{
    protected const float BrokenWaitSeconds = 1f;

    private readonly ManualUpdateTimer m_WaitTimer = new() { IsHandlingPauseManager = true };
    private (float Up, float Down, float Broken) _seconds;
    private bool _dropsNext;

    protected LiftingTrackObstacleComponent() => m_WaitTimer.OnDone = OnWaitDone;

    public override bool IsMenacing => true;

    public override void UpdateComponent(float deltaTime)
    {
        base.UpdateComponent(deltaTime);
        m_WaitTimer.UpdateTimer(deltaTime);
    }

    public override void CleanUp()
    {
        base.CleanUp();
        m_WaitTimer.Stop();
    }

    protected abstract void TriggerTransitionUpAnimation();

    protected abstract void TriggerTransitionDownAnimation();

    /// <summary>Begins with a lift.</summary>
    protected void StartRhythm(float upSeconds, float downSeconds, float brokenWaitSeconds = BrokenWaitSeconds)
    {
        _seconds = (upSeconds, downSeconds, brokenWaitSeconds);
        TryTransitionUp();
    }

    /// <summary>Takes the place of whatever was to come next.</summary>
    protected void LiftAfter(float seconds)
    {
        _dropsNext = false;
        m_WaitTimer.Start(seconds);
    }

    private void OnWaitDone()
    {
        if (_dropsNext) OnSawUpTimerDone();
        else TryTransitionUp();
    }

    private void TryTransitionUp()
    {
        if (m_ObstacleEffectGroups.Exists(static group => group.IsBroken))
        {
            LiftAfter(_seconds.Broken);
            return;
        }

        TriggerTransitionUpAnimation();
        _dropsNext = true;
        m_WaitTimer.Start(_seconds.Up);
    }

    private void OnSawUpTimerDone()
    {
        ResetAffectedVehiclesList();
        TriggerTransitionDownAnimation();
        LiftAfter(_seconds.Down);
    }
}
