namespace Orvel.Racing.Races;

/// <summary>One player's stopwatch.</summary>
public sealed class RaceStatsHandler(ePlayerID playerID)
{
    private bool _isActive;

    public ePlayerID PlayerID => playerID;

    /// <summary>Seconds of stage time since the start.</summary>
    public float ElapsedTime { get; private set; }

    public void StartRaceTimer()
    {
        ElapsedTime = 0f;
        _isActive = true;
    }

    public void UpdateTime(float deltaTime)
    {
        if (_isActive) ElapsedTime += deltaTime;
    }

    public void StopRaceTimer() => _isActive = false;
}
