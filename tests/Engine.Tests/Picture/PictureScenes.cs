namespace Orvel.Engine.Tests.Picture;

/// <summary>Small scenes with every kind of light, blending and camera, drawn by <see cref="PictureProcess"/>.</summary>
internal static class PictureScenes
{
    public const int Width = 1280;
    public const int Height = 720;

    public static readonly (string Name, Action Build)[] All = [("toys", Toys), ("two-cameras", TwoCameras)];

    private static void Toys()
    {
        AddLight();
        AddToys();
        AddCamera(new Vector3(0f, 2.6f, -4.6f), new Vector3(0f, 0.5f, 0f));
    }

    private static void TwoCameras()
    {
        AddLight();
        AddToys();
        AddCamera(new Vector3(0f, 2.6f, -4.6f), new Vector3(0f, 0.5f, 0f)).Viewport = new Rect(0f, 0f, 0.5f, 1f);
        AddCamera(new Vector3(4f, 1.2f, 1.6f), new Vector3(0f, 0.5f, 0f)).Viewport = new Rect(0.5f, 0f, 0.5f, 1f);
    }

    private static Camera AddCamera(Vector3 from, Vector3 to)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.FieldOfView = 40f;
        camera.Far = 60f;
        camera.Transform.Position = from;
        camera.Transform.LookAt(to);
        return camera;
    }

    private static void AddLight()
    {
        var sun = new SceneObject("Sun").Add<SunLight>();
        sun.Transform.Euler = new Vector3(52f, -38f, 0f);
        Pictures.Globals.SetVector("_SpecularLight2", new Vector4(Vector3.Normalize(new Vector3(0.6f, -0.4f, -1f)), 0f));
        Pictures.Globals.SetColor("_SpecularLight2Color", Color.FromHex("#8FD0FF"));
        Pictures.Globals.SetFloat("_SpecularLight2Intensity", 1f);
    }

    private static void AddToys()
    {
        var plastic = new Material(Shader.Find("Engine/Lit")!);
        var felt = new Material(Shader.Find("Engine/Lit")!);
        felt.SetFloat("_Shine", 0.1f);
        var floor = new ModelBuilder(felt) { Color = Color.FromHex("#1E2A66") };
        floor.Box(12f, 0.2f, 12f, 0.05f).At(0f, -0.1f, 0f);
        floor.Build("Floor");
        var car = new ModelBuilder(plastic) { Color = Color.FromHex("#F2363C") };
        car.Pillow(1.0f, 0.45f, 1.8f, 0.18f).At(0f, 0.45f, 0f);
        car.Color = Color.FromHex("#2FB4FF");
        car.Pillow(0.75f, 0.4f, 0.8f, 0.16f).At(0f, 0.75f, -0.1f);
        car.Color = Color.FromHex("#2A2458");
        foreach (var (x, z) in new[] { (-0.52f, 0.55f), (0.52f, 0.55f), (-0.52f, -0.55f), (0.52f, -0.55f) })
            car.Cylinder(0.3f, 0.24f, 0.05f, 20).Turn(0f, 0f, 90f).At(x, 0.3f, z);
        car.Build("Car").Transform.Euler = new Vector3(0f, 150f, 0f);
        var block = new ModelBuilder(plastic) { Color = Color.FromHex("#FFD23F") };
        block.Box(0.7f, 0.7f, 0.7f, 0.06f).At(-1.7f, 0.35f, 0.6f);
        block.Color = Color.FromHex("#7ED957");
        block.Ball(0.45f, 24).At(1.7f, 0.45f, 0.5f);
        block.Color = Color.FromHex("#FF4FA3");
        block.Ring(0.4f, 0.2f).At(-1.5f, 0.1f, -0.9f);
        block.Color = Color.FromHex("#FFF6E0");
        block.Capsule(0.16f, 0.9f).At(1.4f, 0.45f, -0.9f);
        block.Build("Blocks");
    }
}
