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

    private static readonly Color s_road = Color.FromHex("#2A3690");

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
        AddCamera(home);
        AddCloth(screen.Curtain);
        Logo.Add("Name", 190f, screen.Curtain).Transform.LocalPosition = new Vector3(0f, 162f, -60f);
        AddCar(screen.Curtain);
        home.SetLayerOfTree(Layer);
        return home;
    }

    private static void AddCamera(SceneObject home)
    {
        var camera = home.Add<Camera>();
        (camera.IsOrthographic, camera.OrthographicSize, camera.CullingMask) = (true, ScreenInfo.InterfaceHeight / 2f, 1 << Layer);
        (camera.Near, camera.Far, camera.Depth, camera.Clear) = (-500f, 500f, 50f, CameraClear.Depth);
    }

    // Wider than the picture; the checks hang below it until the curtain lifts.
    private static void AddCloth(Transform curtain)
    {
        var cloth = Flat();
        cloth.Plate(Outline.Rectangle(1500f, 620f), 1f, 0f).At(0f, 110f, 90f).Paint(Color.FromHex("#3B2C94"), Palette.Night);
        cloth.Plate(Outline.Rectangle(1500f, 260f), 1f, 0f).At(0f, -326f, 90f).Paint(s_road);
        cloth.Plate(Outline.Rectangle(1500f, 8f), 1f, 0f).At(0f, -198f, 80f).Paint(Palette.Sky);
        cloth.Plate(Outline.Rectangle(48f, 48f), 1f, 0f).At(-720f, -480f, 80f).Repeat(16, 96f, 0f, 0f).Paint(Palette.Cream);
        cloth.Plate(Outline.Rectangle(48f, 48f), 1f, 0f).At(-672f, -432f, 80f).Repeat(16, 96f, 0f, 0f).Paint(Palette.Cream);
        cloth.Plate(Outline.Rectangle(1500f, 96f), 1f, 0f).At(0f, -456f, 85f).Paint(Palette.Night);
        cloth.Build("Cloth", curtain);
    }

    private static void AddCar(Transform curtain)
    {
        var motion = new SceneObject("Car", curtain).Add<SplashMotion>();
        motion.Transform.LocalPosition = new Vector3(0f, RoadHeight, 0f);
        motion.Transform.LocalScale = new Vector3(CarSize, CarSize, 1f);
        motion.MarkDistance = MarkDistance;
        var marks = Flat();
        marks.Plate(Outline.Rounded(120f, 20f, 10f), 1f, 0f).At(-4f * MarkDistance, -88f, 60f).Repeat(9, MarkDistance, 0f, 0f).Paint(Palette.Cream);
        motion.Road = marks.Build("Marks", motion.Transform).Transform;
        motion.Body = CarBody().Build("Body", motion.Transform).Transform;
        var wheel = Wheel();
        foreach (var x in (float[])[-112f, 112f])
        {
            var built = wheel.Build("Wheel", motion.Transform).Transform;
            built.LocalPosition = new Vector3(x, 8f, 0f);
            motion.Wheels.Add(built);
        }
    }

    // Razazi from the side: broad chin, bolt of lightning.
    private static ModelBuilder CarBody()
    {
        const string Shape = "M4 62 C4 40 14 34 40 32 L74 8 C80 3 86 0 96 0 H146 C160 0 168 4 178 14 L196 32 C232 34 262 40 270 56 L276 84 C276 90 272 94 266 94 H12 C6 94 3 90 3 84 Z";
        var body = Flat();
        body.Plate(Outline.Path(Shape, 1.5f), 1f, 0f).At(0f, 66f, 40f).Stretch(1.045f, 1.13f, 1f).Paint(Palette.Night);
        body.Plate(Outline.Path(Shape, 1.5f), 1f, 0f).At(0f, 66f, 35f).Paint(Color.FromHex("#C01F35"), Color.FromHex("#FF5A50"));
        body.Plate(Outline.Path("M0 24 L26 4 C30 1 34 0 40 0 H48 V28 H2 Z", 1.5f), 1f, 0f).At(-42f, 104f, 30f).Paint(s_road, Palette.Sky);
        body.Plate(Outline.Path("M0 0 H22 C32 0 38 3 44 9 L60 28 H0 Z", 1.5f), 1f, 0f).At(48f, 104f, 30f).Paint(Palette.Night);
        AddEye(body, 34f);
        AddEye(body, 66f);
        body.Plate(Outline.Path("M30 0 L0 24 H16 L8 46 L44 18 H26 L40 0 Z", 1.15f), 1f, 0f).At(0f, 44f, 30f).Paint(Palette.Orange, Palette.Sun);
        body.Plate(Outline.Rounded(24f, 34f, 11f), 1f, 0f).At(180f, 58f, 30f).Paint(Palette.Sun, Palette.Cream);
        // The bull bar, and lamps on the roof.
        body.Plate(Outline.Rounded(22f, 74f, 11f), 1f, 0f).At(208f, 26f, 38f).Paint(Palette.Orange, Palette.Sun);
        body.Plate(Outline.Rounded(22f, 18f, 8f), 1f, 0f).At(-24f, 148f, 45f).Repeat(3, 30f, 0f, 0f).Paint(Palette.Sun, Palette.Cream);
        return body;
    }

    private static void AddEye(ModelBuilder body, float x)
    {
        body.Plate(Outline.Circle(17f, 24), 1f, 0f).At(x, 106f, 28f).Paint(Color.White);
        body.Plate(Outline.Circle(8f, 18), 1f, 0f).At(x + 6f, 105f, 26f).Paint(Palette.Night);
    }

    private static ModelBuilder Wheel()
    {
        var wheel = Flat();
        wheel.Plate(Outline.Circle(54f, 28), 1f, 0f).At(0f, 0f, 25f).Paint(Palette.Night);
        wheel.Plate(Outline.Circle(46f, 28), 1f, 0f).At(0f, 0f, 20f).Paint(Color.FromHex("#3A4280"));
        wheel.Plate(Outline.Star(5, 34f, 19f), 1f, 0f).At(0f, 0f, 15f).Paint(Palette.Sun);
        wheel.Plate(Outline.Circle(8f, 12), 1f, 0f).At(0f, 0f, 10f).Paint(Palette.Night);
        return wheel;
    }

    private static ModelBuilder Flat() => new(s_flat.Value);

    private static readonly PerEngine<Material> s_flat = new(static () => new Material(Shader.Find("Engine/Unlit")!) { Name = "Flat" });
}
