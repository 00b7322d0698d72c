namespace Orvel.AgeGates;

/// <summary>The texts of a gate; an empty one is hidden.</summary>
public interface IAgeGateLabels
{
    string? BottomTitle { get; set; }

    string? ChallengePrompt { get; set; }

    string? DetailedMessage { get; set; }

    string? MiddleTitle { get; set; }

    string? Title { get; set; }

    string? TopTitle { get; set; }

    string? UserInput { get; set; }
}
