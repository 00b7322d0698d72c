namespace Orvel.SystemUi;

/// <summary>A motion of one object.</summary>
public interface ITransition
{
    event Action<ITransition>? Completed;

    event Action<ITransition>? Started;

    event Action<ITransition>? Stopped;

    /// <summary>With the progress, for transitions that tell it.</summary>
    event Action<ITransition, float>? Updated;

    /// <summary>In seconds, as is the duration.</summary>
    float Delay { get; set; }

    float Duration { get; set; }

    /// <summary>What is moved.</summary>
    object? Subject { get; set; }

    void CompleteTransition();

    void StartTransition();

    void StopTransition();
}
