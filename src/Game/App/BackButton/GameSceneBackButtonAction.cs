using Orvel.Flow;
using Orvel.Platforms.Android;

namespace Orvel.Racing.Core;

/// <summary>One thing that Escape can do on the stage. Without a stage none of them acts.</summary>
public abstract class GameSceneBackButtonAction : AndroidBackButtonAction
{
    public const string AccessorKey = "StageElementsAccessor";

    protected StageElementsAccessor? m_StageElementsAccessor;

    protected static FTUXController Lessons => GameStatus.Instance.FTUXController;

    protected View? CurrentView => Modes is null || FlowManager.IsInstanceNull ? null : FlowManager.Instance.CurrentView;

    protected bool IsRacing => Modes?.CurrentGameState == eGameState.RACE_MODE;

    /// <summary>The builder's machine while the player builds.</summary>
    protected BuilderModeContext? Builder => Modes?.CurrentGameState == eGameState.BUILDER_MODE ? Modes.BuilderModeContext.IfExists() : null;

    /// <summary>The race's machine while the player races.</summary>
    protected RacingModeContext? Race => IsRacing ? Modes!.RacingModeContext.IfExists() : null;

    /// <summary>The pause menu while it is open.</summary>
    protected PauseMenu? OpenPauseMenu =>
        Race?.CurrentState is RacingModePauseState { m_PauseMenu: { SceneObject.IsActive: true } menu } ? menu : null;

    private GameStateManager? Modes => m_StageElementsAccessor?.GameStateManager.IfExists();

    public override void Initialize(Dictionary<string, object?> parameters) =>
        m_StageElementsAccessor = parameters.Find<StageElementsAccessor>(AccessorKey);

    public override void CleanUp() => m_StageElementsAccessor = null;

    protected void CloseScene() => m_StageElementsAccessor?.Stage.TriggerFlowAction(GameConstants.FlowManagerConstants.Actions.CLOSE);
}
