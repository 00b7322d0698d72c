namespace Orvel.Racing.Core;

/// <summary>The accessor of the stage on which the player builds and races.</summary>
public sealed class GameSceneStageElementsAccessor : StageElementsAccessor
{
    internal static GameSceneStageElementsAccessor Of(Stage stage) => new()
    {
        Stage = stage,
        RaceConfigurationManager = stage.m_RaceConfigurationManager,
        CollisionManager = stage.m_CollisionManager,
        GridHandler = stage.m_GridHandler,
        GridLoader = stage.m_GridLoader,
        GridObjectManager = stage.m_GridObjectManager,
        GameStateManager = stage.m_GameStateManager,
        VehicleManager = stage.m_VehicleManager,
        GridHint = stage.m_GridHint,
        VFXHandler = stage.m_VFXHandler,
        StageTouchManager = stage.m_StageTouchManager,
        LiquidVisualsHandler = stage.m_LiquidVisualsHandler,
        TerrainPool = stage.m_TerrainPool,
        FinishLineManager = stage.m_FinishLineManager,
        GridObjectReplacementHandler = stage.m_GridObjectReplacementHandler,
        StageScreenshotHandler = stage.m_StageScreenshotHandler,
        StadiumLoader = stage.m_StadiumLoader,
        SuperchargedTrackBoltsManager = stage.m_SuperchargedTrackBoltsManager,
        StageFTUXHandler = stage.m_StageFTUXHandler,
        TimersHandler = stage.m_TimersHandler,
        TrackPropsManager = stage.m_TrackPropsManager,
        AIManager = stage.m_AIManager,
    };

    public override LODSetting GetLODSetting() => GameStateManager.GetLODSetting();

    protected override ParticleProvider? GetParticleProvider() => VFXHandler.IfExists()?.m_ParticleProvider;

    protected override GameStateManager.eGameState GetCurrentGameState() =>
        GameStateManager is { } modes ? modes.CurrentGameState : GameStateManager.eGameState.NONE;

    protected override TweenClock GetSequenceUpdateType() => TweenClock.Manual;
}
