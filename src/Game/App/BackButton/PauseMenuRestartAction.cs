namespace Orvel.Racing.Core;

/// <summary>Leaves the race from the pause menu.</summary>
public sealed class PauseMenuRestartAction : GameSceneBackButtonAction
{
    public override bool CanTriggerAction() => OpenPauseMenu is { m_ConfirmationPanel.IsActive: false };

    public override void TriggerAction() => OpenPauseMenu?.FireBackButton();
}
