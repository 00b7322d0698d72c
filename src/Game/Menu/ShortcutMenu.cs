using Orvel.Flow;
using Orvel.UI.Components;
using static Orvel.Racing.Core.GameConstants.FlowManagerConstants;

namespace Orvel.Racing.Menu;

/// <summary>Leads from the first menu straight to the stage, always with the track that was used last. It has no lessons, and skips them.</summary>
public sealed partial class ShortcutMenu : Component
{
    /// <summary>Opens the builder.</summary>
    [Copied] public UIButton BuildButton = null!;

    /// <summary>Races against the computer, or against a friend. Without a track that can be raced they open the builder too.</summary>
    [Copied] public UIButton PlayButton = null!, PlayersButton = null!;

    private static GameStatus Session => GameStatus.Instance;

    /// <summary>Gives player one the first car, and the other player or the computer the second.</summary>
    public static void ChooseCars(bool areTwo)
    {
        Session.ClearPlayers();
        Session.PlayerOneData = Player(eVehicleID.Razazi, ePlayerID.PLAYER_ONE, true);
        Session.PlayerTwoData = Session.FTUXController.FirstRaceFTUXComplete ? Player(eVehicleID.Dizu, ePlayerID.PLAYER_TWO, areTwo) : null;
    }

    protected override void OnCreate()
    {
        if (Preferences.GetInt(ZoomvaleInitializer.Constants.SKIP_FTUX_KEY, 1) == 1) Session.FTUXController.SkipFTUX();
        BuildButton.ButtonFiredResponse += () => Open(GameStateManager.eGameState.BUILDER_MODE);
        PlayButton.ButtonFiredResponse += () => Race(areTwo: false);
        PlayersButton.ButtonFiredResponse += () => Race(areTwo: true);
    }

    private static PlayerData Player(eVehicleID car, ePlayerID player, bool isHuman)
    {
        var definition = Resources.Load<VehicleDefinition>($"DataAssets/VehicleDefinitions/{car}")!;
        return new(definition, player, eBoostType.NONE, definition.m_SkinProperties[0].m_SkinId, isHuman);
    }

    private static StageData ChooseTrack()
    {
        var slots = Session.StageDataManager;
        return slots.GetDataById(Session.SelectedStageId) ?? slots.AllStageDatas[0];
    }

    private static void Race(bool areTwo)
    {
        ChooseCars(areTwo);
        var canBeRaced = ChooseTrack() is { IsEmpty: false, HasDisconnectedStartTrack: false };
        Open(canBeRaced ? GameStateManager.eGameState.RACE_MODE : GameStateManager.eGameState.BUILDER_MODE);
    }

    private static void Open(GameStateManager.eGameState mode)
    {
        Session.SelectedStageId = ChooseTrack().StageId;
        Session.SetRaceTriggeredOriginType(GameStatus.eRaceTriggeredOriginType.MAIN_MENU);
        FlowManager.Instance.TriggerAction(Actions.GO_TO_GAME_SCENE, new() { [GameSceneView.GAME_SCENE_STATE_KEY] = mode });
    }
}
