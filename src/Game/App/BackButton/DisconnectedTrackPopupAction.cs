namespace Orvel.Racing.Core;

/// <summary>Says yes to the popup about a track that doesn't join the start.</summary>
public sealed class DisconnectedTrackPopupAction : GameSceneBackButtonAction
{
    public override bool CanTriggerAction() => CurrentView is DisconnectedTrackPopupView;

    public override void TriggerAction() => (CurrentView as DisconnectedTrackPopupView)?.OnConfirmButtonFired();
}
