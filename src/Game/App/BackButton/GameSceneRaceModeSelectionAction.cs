namespace Orvel.Racing.Core;

/// <summary>Goes back from the choice of one or two players to building.</summary>
public sealed class GameSceneRaceModeSelectionAction : GameSceneBackButtonAction
{
    private BuilderModeRacingSelectionState? Selection => Builder?.GetState(eBuilderModeStateID.RACING_SELECTION) as BuilderModeRacingSelectionState;

    public override bool CanTriggerAction() => Selection is { IsStateActive: true } or { m_UIHandler.IsShowing: true };

    public override void TriggerAction() => Selection?.OnBackFired();
}
