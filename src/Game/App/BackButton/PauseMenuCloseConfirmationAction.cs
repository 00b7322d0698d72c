namespace Orvel.Racing.Core;

/// <summary>Takes back the pause menu's question.</summary>
public sealed class PauseMenuCloseConfirmationAction : GameSceneBackButtonAction
{
    public override bool CanTriggerAction() => OpenPauseMenu is { m_ConfirmationPanel.IsActive: true };

    public override void TriggerAction() => OpenPauseMenu?.ShowPausePanel();
}
