using Orvel.Content.Vehicles;
using Orvel.Flow;

namespace Orvel.Content.Scripts;

/// <summary>A script's lines about cars; see docs/playthrough.md.</summary>
public static class CarScript
{
    private const string ParadeName = "CarParade";
    private const float Apart = 0.78f;

    // Far above whatever else is shown.
    private static readonly Vector3 s_place = new(0f, 500f, 0f);

    public static void Register(ScriptHooks script)
    {
        script.Add("build", static _ => Open(eGameState.BUILDER_MODE));
        script.Add("race", Race);
        script.Add("parade", static words => Parade(CarOf(words)));
        script.Add("racer", static words => Race(CarOf(words), words.Next("a skin"), words.IsAtEnd ? eBoostType.NONE : ModOf(words)));
    }

    /// <summary>Chooses player one's car; the computer or the friend keeps the one that they have.</summary>
    public static void Choose(string id, string? skin = null, eBoostType mod = eBoostType.NONE) =>
        GameStatus.Instance.PlayerOneData = Driver(ePlayerID.PLAYER_ONE, true, CarTable.Of(id), mod, skin);

    /// <summary>Gives player one the first car, and the other player or the computer the second.</summary>
    public static void ChooseFirstCars(bool areTwo)
    {
        var session = GameStatus.Instance;
        session.ClearPlayers();
        Choose(nameof(eVehicleID.Razazi));
        if (session.FTUXController.FirstRaceFTUXComplete)
            session.PlayerTwoData = Driver(ePlayerID.PLAYER_TWO, areTwo, CarTable.Of(nameof(eVehicleID.Dizu)), eBoostType.NONE);
    }

    internal static Car CarOf(ScriptWords words)
    {
        var id = words.Next("a car");
        return Array.Find(CarTable.All, car => car.Id == id) ?? throw new ScriptException($"there is no car {id}");
    }

    private static eBoostType ModOf(ScriptWords words) =>
        Enum.TryParse<eBoostType>(words.Next("a mod"), out var mod) ? mod : throw new ScriptException("there is no such mod");

    private static void Race(Car car, string skin, eBoostType mod)
    {
        var session = GameStatus.Instance;
        session.PlayerTwoData = new PlayerData(
            ePlayerID.PLAYER_TWO, VehicleDefinitions.Of(VehicleDefinitions.Collection.GetRandomEligibleVehicleID(car.VehicleID).ToString()));
        Choose(car.Id, skin, mod);
        Open(eGameState.RACE_MODE);
    }

    private static void Race(ScriptWords words)
    {
        var areTwo = words.Take("two");
        ChooseFirstCars(areTwo);
        if (!words.IsAtEnd)
            GameStatus.Instance.PlayerOneData = Driver(ePlayerID.PLAYER_ONE, true, CarOf(words), ModOf(words));
        if (!words.IsAtEnd)
            GameStatus.Instance.PlayerTwoData = Driver(ePlayerID.PLAYER_TWO, areTwo, CarOf(words), ModOf(words));
        Open(eGameState.RACE_MODE);
    }

    private static PlayerData Driver(ePlayerID player, bool isHuman, Car car, eBoostType mod, string? skin = null) =>
        new(VehicleDefinitions.Of(car.Id), player, mod, car.Skin(skin).Id, isHuman);

    // With the selected track, else with the first.
    private static void Open(eGameState mode)
    {
        var session = GameStatus.Instance;
        var slots = GameStatus.Instance.StageDataManager;
        session.SelectedStageId = (slots.GetDataById(session.SelectedStageId) ?? slots.AllStageDatas[0]).StageId;
        session.RaceTriggeredOriginType = GameStatus.eRaceTriggeredOriginType.MAIN_MENU;
        FlowManager.Instance.TriggerAction(
            GameConstants.FlowManagerConstants.Actions.GO_TO_GAME_SCENE, new() { [GameSceneView.GAME_SCENE_STATE_KEY] = mode });
    }

    // Each skin is a column: above from the front, below from behind. The first blasts, each other one shows a mod at work.
    private static void Parade(Car car)
    {
        SceneObject.Find(ParadeName).Destroy();
        var parade = new SceneObject(ParadeName).Transform;
        parade.Position = s_place;
        for (var i = 0; i < car.Skins.Length; i++)
        {
            var x = (i - (car.Skins.Length - 1) / 2f) * Apart;
            var mod = i > 0 && i <= car.Mods.Length ? car.Mods[i - 1].Type : eBoostType.SPEED_BOOST;
            Show(car, car.Skins[i], parade, new Vector3(x, 0.42f, 0f), 215f, eBoostType.NONE);
            Show(car, car.Skins[i], parade, new Vector3(x, -0.14f, 0f), 140f, mod);
            Show(car, car.Skins[i], parade, new Vector3(x, -0.72f, 0f), 0f, mod);
        }

        var camera = new SceneObject("Camera", parade).Add<Camera>();
        camera.Transform.LocalPosition = new Vector3(0f, 0f, -8f);
        camera.FieldOfView = 13f;
        camera.Depth = 1000f;
        camera.CullingMask = Layers.Mask("Previews");
        camera.Background = Palette.Floor;
        Worlds.WorldLights.AddSun(parade, camera.CullingMask);
        parade.SceneObject.SetLayerOfTree(Layers.Find("Previews"));
    }

    private static void Show(Car car, CarSkin skin, Transform parade, Vector3 place, float turn, eBoostType mod)
    {
        var visual = Resources.Load<SceneObject>(CarVisuals.Folder + car.Id)!.Clone(parade).Get<VehicleVisual>()!;
        visual.Transform.LocalPosition = place;
        visual.Transform.LocalRotation = Rotations.FromEuler(-20f, 0f, 0f) * Rotations.FromEuler(0f, turn, 0f);
        visual.Initialize(null, skin.Id, hidePowerUps: true);
        visual.PreviewVehiclePowerUpController!.ShowPowerUp(mod);
    }
}
