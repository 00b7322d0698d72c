using Orvel.Audio.Voiceovers;
using Orvel.Content.Pieces.Start;
using Orvel.Content.Stages;

namespace Orvel.Content.Race;

/// <summary>What a stage needs for racing, and the templates that a race is made of.</summary>
public static class RaceSetup
{
    private const string DriverPath = "Prefabs/StageElements/AIVehicleController";

    public static void Register(ResourceStore resources)
    {
        RacePictures.Register(resources);
        resources.RegisterTemplate(GameStateManager.RACING_MODE_CONTEXT_PREFAB_PATH, RaceTemplate.Build);
        resources.RegisterTemplate(RacingModeContext.RACING_MODE_CAMERA_CONTROLLER_PATH, RaceCameraTemplate.Build);
        resources.RegisterTemplate(DriverPath, BuildDriver);
    }

    public static void AddTo(Stage stage)
    {
        stage.m_RaceConfigurationManager = stage.AddElement<RaceConfigurationManager>();
        (stage.m_FinishLineManager = stage.AddElement<FinishLineManager>()).m_FinishLineGridObjectAsset =
            Resources.Load<GridObject>(FinishLineTemplate.Path)!;
        (stage.m_AIManager = stage.AddElement<AIManager>()).m_AIVehicleControllerAsset = Resources.Load<AIVehicleController>(DriverPath)!;
        var lessons = stage.m_StageFTUXHandler = stage.AddElement<StageFTUXHandler>();
        Lessons.BuilderLessons.AddTo(lessons.m_BuilderFTUXHandler = lessons.SceneObject.Add<BuilderFTUXHandler>());
        lessons.m_AccelerateHintVO = Line("VO_FTUX_RACE_DRIVE_HINT");
        lessons.m_AccelerateHintCancelVO = Line("VO_FTUX_RACE_DRIVE_PRAISE");
        lessons.m_BlastHintVO = Line("VO_FTUX_RACE_BLAST_HINT");
        lessons.m_BlastHintCancelVO = Line("VO_FTUX_RACE_BLAST_PRAISE");
    }

    private static VoiceoverResource? Line(string name) => Resources.Load<VoiceoverResource>(OrvelRacingVOController.VO_Path + name);

    private static SceneObject BuildDriver()
    {
        var home = new SceneObject("Driver");
        home.Add<AIVehicleController>().m_AIActions =
            [AddAction<AIConditionAcceleration, AIExecutionAcceleration>(home), AddAction<AIConditionBoost, AIExecutionBoost>(home)];
        return home;
    }

    private static AIAction AddAction<TWhen, TWhat>(SceneObject home) where TWhen : AIActionCondition, new() where TWhat : AIActionExecution, new()
    {
        var action = home.Add<AIAction>();
        action.m_Conditions = [home.Add<TWhen>()];
        action.m_Executions = [home.Add<TWhat>()];
        return action;
    }
}
