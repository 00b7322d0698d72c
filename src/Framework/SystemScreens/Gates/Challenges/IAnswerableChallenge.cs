namespace Orvel.AgeGates;

/// <summary>A challenge with just one right input.</summary>
public interface IAnswerableChallenge
{
    string? Answer { get; }
}

/// <summary>Something that arranges the gate's screen for itself.</summary>
public interface IAgeGateChallengeUI
{
    AgeGateViewUi? UI { get; set; }

    void DisableUI();

    void EnableUI();
}
