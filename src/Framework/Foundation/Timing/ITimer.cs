namespace Orvel.Timing;

/// <summary>A countdown in seconds.</summary>
public interface ITimer : IDisposable
{
    /// <summary>Raised when the time is up.</summary>
    event Action<ITimer>? Completed;

    float Duration { set; }

    bool IsStarted { get; }

    float TimeElapsed { get; }

    float TimeRemaining { get; }

    /// <summary>Stops and rewinds.</summary>
    void Reset();

    /// <summary>Runs from the full duration.</summary>
    void Start();

    void Stop();
}
