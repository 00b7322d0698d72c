namespace Orvel.Racing.TrackPieces;

/// <summary>Lifted, lowered, and round again: the clock of a press or a saw. What is broken stays down until it is whole.</summary>
internal sealed class LiftRhythm
{
    public const float BrokenWaitSeconds = 1f;

    private readonly ManualUpdateTimer m_WaitTimer = new() { IsHandlingPauseManager = true };
    private readonly TrackObstacleComponent _obstacle;
    private readonly Action _lift;
    private readonly Action _drop;
    private (float Up, float Down, float Broken) _seconds;
    private bool _dropsNext;

    public LiftRhythm(TrackObstacleComponent obstacle, Action lift, Action drop) => (_obstacle, _lift, _drop, m_WaitTimer.OnDone) = (obstacle, lift, drop, OnWaitDone);

    /// <summary>Begins with a lift.</summary>
    public void Start(float upSeconds, float downSeconds, float brokenWaitSeconds = BrokenWaitSeconds)
    {
        _seconds = (upSeconds, downSeconds, brokenWaitSeconds);
        TryTransitionUp();
    }

    public void Update(float deltaTime) => m_WaitTimer.UpdateTimer(deltaTime);

    public void Stop() => m_WaitTimer.Stop();

    /// <summary>Takes the place of whatever was to come next.</summary>
    public void LiftAfter(float seconds)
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
        if (_obstacle.m_ObstacleEffectGroups.Exists(static group => group.IsBroken))
        {
            LiftAfter(_seconds.Broken);
            return;
        }

        _lift();
        _dropsNext = true;
        m_WaitTimer.Start(_seconds.Up);
    }

    private void OnSawUpTimerDone()
    {
        _obstacle.ResetAffectedVehiclesList();
        _drop();
        LiftAfter(_seconds.Down);
    }
}
