namespace Orvel.Content.Vehicles;

/// <summary>A car with all its skins, mods and effects. The same visual races on the stage and poses on a podium.</summary>
public static class CarVisuals
{
    public const string Folder = "Prefabs/Vehicles/";

    // Obstacles must really touch the car.
    private const float CollisionInset = 0.02f;

    internal static VehicleVisual Build(Car car)
    {
        var rig = new CarRig(car);
        var visual = rig.Add<VehicleVisual>();
        visual.m_DefaultSkin = car.Skins[0].Id;
        AddSkins(rig);
        AddLights(rig);
        AddBubble(rig);
        AddCollision(rig);
        CarEffects.AddTo(rig);
        CarPowers.AddTo(rig);
        CarLight.AddTo(rig);
        rig.Add<VehicleShaderAnimator>();
        visual.Bake();
        // The car itself counts, not its flames and lights.
        var half = car.Frame.Size / 2f;
        visual.LocalMin = -half.WithY(0f);
        visual.LocalMax = half.WithY(car.Frame.Size.Y);
        return visual;
    }

    private static void AddSkins(CarRig rig)
    {
        var skins = rig.Add<VehicleSkinsHandler>();
        skins.m_TextureMap = VehicleDefinitions.Of(rig.Car.Id).m_SkinsMap;
        skins.m_SkinTransition = DissolveMasks.AddTransition(rig.Root);
        skins.m_SkinMeshList =
            Array.ConvertAll(rig.Car.Skins, skin => new VehicleSkinsHandler.SkinMeshes { SkinName = skin.Id, m_RootAnchors = AddTopper(rig, skin) });
        skins.PopulateMeshAnchors();
        var coarse = rig.Frame.Coarse().Show("Coarse", new SceneObject("FarAway", rig.Body).Transform, rig.Material);
        coarse.SetActive(false);
        coarse.Transform.Parent!.SceneObject.Add<VehicleLowPolyMeshesHandler>().m_LowPolySkinMeshDatas = [.. Array.ConvertAll(
            rig.Car.Skins,
            skin => new VehicleLowPolyMeshesHandler.LowPolySkinMeshData { m_SkinID = skin.Id, m_Renderers = [coarse.Get<MeshRenderer>()!] })];
    }

    private static List<SceneObject> AddTopper(CarRig rig, CarSkin skin)
    {
        if (skin.Topper is null) return [];
        var topper = rig.Show(skin.Topper, "Topper" + skin.Id, rig.Body);
        topper.Transform.LocalPosition = rig.Frame.Roof;
        topper.SetActive(false);
        return [topper];
    }

    private static void AddLights(CarRig rig)
    {
        var lights = rig.Add<VehicleLightController>();
        lights.m_CarOriginalMaterial = rig.Material;
        lights.m_CarRenderers = rig.Renderers;
        lights.m_PreviewBoostIntensity = new Color(0.25f, 0.25f, 0.25f);
        lights.m_FullMetalColors = new FullMetalColors
        {
            m_FullMetalColors = [new(eFullMetalType.GOLD, Palette.Sun, Palette.Cream), new(eFullMetalType.BLUE_FLAME, Palette.Sky, Color.White)],
        };
    }

    private static void AddBubble(CarRig rig)
    {
        var ball = new ModelBuilder(new Material(Shader.Find("Cars/Bubble")!));
        ball.Ball(0.3f / VehicleInvincibilityFXController.MAX_SCALE.X, 20).Stretch(0.88f, 0.88f, 1.2f);
        var bubble = ball.Build("Bubble", rig.Root);
        bubble.Transform.LocalPosition = Vector3.UnitY * CarRig.Middle;
        bubble.SetActive(false);
        rig.Animation.m_InvincibilityFXController = rig.Add<VehicleInvincibilityFXController>();
        rig.Animation.m_InvincibilityFXController.m_Renderer = bubble.Get<MeshRenderer>();
    }

    private static void AddCollision(CarRig rig)
    {
        var box = new SceneObject("Collision", rig.Root).Add<BoxCollider>();
        box.Center = Vector3.UnitY * rig.Frame.Size.Y / 2f;
        box.Size = rig.Frame.Size - new Vector3(2f * CollisionInset);
        box.SceneObject.Add<CollisionCastBoxCaster>().m_BoxCollider = box;
        box.SceneObject.Add<CollisionCastReceiver>().m_Collider = box;
    }
}
