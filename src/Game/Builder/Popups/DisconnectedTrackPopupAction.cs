using Orvel.Flow;

namespace Orvel.Racing.Builder;

/// <summary>The back button says yes to the popup about the broken track.</summary>
public sealed class DisconnectedTrackPopupAction : GameSceneBackButtonAction
{
    public override bool CanTriggerAction() => FlowManager.Instance.CurrentView is DisconnectedTrackPopupView;

    public override void TriggerAction() => (FlowManager.Instance.CurrentView as DisconnectedTrackPopupView)?.OnConfirmButtonFired();
}
