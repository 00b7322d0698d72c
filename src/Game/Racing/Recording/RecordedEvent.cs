namespace Orvel.Racing.Races;

/// <summary>One press of a button in a recorded race.</summary>
public sealed class RecordedEvent
{
    /// <summary>Seconds since the recording began.</summary>
    public float DeltaTime { get; set; }

    public UIButtonFiredEvent.eButtonType ButtonPressed { get; set; }
}
