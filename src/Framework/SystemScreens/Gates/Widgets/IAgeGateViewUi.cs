namespace Orvel.AgeGates;

/// <summary>The parts of a gate's screen that a caller can switch.</summary>
public interface IAgeGateViewUi
{
    Action? CloseButtonAction { get; set; }

    bool FullScreenCloseButtonEnabled { get; set; }

    bool ShowChallengeMessage { get; set; }

    bool ShowCloseButton { get; set; }

    bool ShowLeavingAppDisclaimer { get; set; }

    bool ShowTitle { get; set; }
}
