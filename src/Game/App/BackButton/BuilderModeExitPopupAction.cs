namespace Orvel.Racing.Core;

/// <summary>Says yes to the question on the way out of the builder.</summary>
public sealed class BuilderModeExitPopupAction : GameSceneBackButtonAction
{
    public override bool CanTriggerAction() => CurrentView is BuilderModeExitPopupView;

    public override void TriggerAction() => (CurrentView as BuilderModeExitPopupView)?.OnConfirmButtonFired();
}
