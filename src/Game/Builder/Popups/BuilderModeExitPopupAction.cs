using Orvel.Flow;

namespace Orvel.Racing.Builder;

/// <summary>The back button says yes to the builder's exit popup.</summary>
public sealed class BuilderModeExitPopupAction : GameSceneBackButtonAction
{
    public override bool CanTriggerAction() => FlowManager.Instance.CurrentView is BuilderModeExitPopupView;

    public override void TriggerAction() => (FlowManager.Instance.CurrentView as BuilderModeExitPopupView)?.OnConfirmButtonFired();
}
