using Orvel.Content.Loading;

namespace Orvel.Content.Templates;

/// <summary>
/// What is seen first, half a second after the start: a curtain with the game's name and a car that is on its way. It is made of flat shapes,
/// because drawn pictures would take too long, and has a camera of its own, so that it covers everything.
/// </summary>
internal static class SplashTemplate
{
    public const string Path = "Prefabs/Splash";

    private const int Layer = 9;
    private const float MarkDistance = 220f;
    private const float RoadHeight = -196f;
    private const float CarSize = 1.18f;

    public static readonly Color Cloth = Color.FromHex("#3B2C94");
    public static readonly Color Road = Color.FromHex("#2A3690");

    public static void Register(ResourceStore resources)
    {
        Layers.SetName(Layer, "Curtain");
        resources.RegisterTemplate(Path, Build);
    }

    private static SceneObject Build()
    {
        var home = new SceneObject("Splash");
        var screen = home.Add<SplashScreen>();
        screen.Root = new SceneObject("Curtain", home.Transform) { Layer = Layer };
        screen.Curtain = screen.Root.Transform;
        AddCamera(home, Layer, 50f);
        AddCloth(screen.Curtain);
        Logo.Add("Name", 190f, screen.Curtain).Transform.LocalPosition = new Vector3(0f, 162f, -60f);
        AddCar(screen.Curtain);
        home.SetLayerOfTree(Layer);
        return home;
    }

    /// <summary>A camera that shows one layer in interface units, over those of a smaller depth.</summary>
    public static Camera AddCamera(SceneObject home, int layer, float depth)
    {
        var camera = home.Add<Camera>();
        camera.IsOrthographic = true;
        camera.OrthographicSize = ScreenInfo.InterfaceHeight / 2f;
        camera.CullingMask = 1 << layer;
        camera.Near = -500f;
        camera.Far = 500f;
        camera.Depth = depth;
        camera.Clear = CameraClear.Depth;
        return camera;
    }

    // Wider than the picture; the checks hang below it until the curtain lifts.
    private static void AddCloth(Transform curtain)
    {
        var cloth = FlatShapes.Begin();
        cloth.Shape(Outline.Rectangle(1500f, 620f), 0f, 110f, 90f).Paint(Cloth, Palette.Night);
        cloth.Shape(Outline.Rectangle(1500f, 260f), 0f, -326f, 90f).Paint(Road);
        cloth.Shape(Outline.Rectangle(1500f, 8f), 0f, -198f, 80f).Paint(Palette.Sky);
        cloth.Shape(Outline.Rectangle(48f, 48f), -720f, -480f, 80f).Repeat(16, 96f, 0f, 0f).Paint(Palette.Cream);
        cloth.Shape(Outline.Rectangle(48f, 48f), -672f, -432f, 80f).Repeat(16, 96f, 0f, 0f).Paint(Palette.Cream);
        cloth.Shape(Outline.Rectangle(1500f, 96f), 0f, -456f, 85f).Paint(Palette.Night);
        cloth.Build("Cloth", curtain);
    }

    private static void AddCar(Transform curtain)
    {
        var car = FlatCars.Add(eVehicleID.Razazi, curtain);
        car.Transform.LocalPosition = new Vector3(0f, RoadHeight - 54f, 0f);
        car.Transform.LocalScale = new Vector3(CarSize, CarSize, 1f);
        car.MarkDistance = MarkDistance;
        var marks = FlatShapes.Begin();
        marks.Shape(Outline.Rounded(120f, 20f, 10f), -4f * MarkDistance, -42f, 60f).Repeat(9, MarkDistance, 0f, 0f).Paint(Palette.Cream);
        car.Road = marks.Build("Marks", car.Transform).Transform;
    }
}
