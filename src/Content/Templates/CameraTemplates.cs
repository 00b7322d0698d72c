using Orvel.Cameras;

namespace Orvel.Content.Templates;

/// <summary>The two cameras that every screen shares, and what they show.</summary>
internal static class CameraTemplates
{
    // Interface things lie around depth 0, between the near and the far end of the view.
    private const float Distance = 500f;

    public static void Register(ResourceStore resources)
    {
        resources.RegisterTemplate("Prefabs/Cameras/MainCamera", BuildMain);
        resources.RegisterTemplate("Prefabs/Cameras/GUICamera", BuildInterface);
        // Our picture is always 16:9, so no bars are ever needed; the wider range leaves room for rounded pixels.
        resources.Register(CameraAspect.Path, () => new CameraAspect
        {
            ChangeOrthographicSize = false,
            _screenSizeTallest = new Vector2(4f, 3f),
            _screenSizeWidest = new Vector2(2f, 1f),
        });
        resources.Register(SceneCameraSetup.Path, () => new SceneCameraSetup());
    }

    private static SceneObject BuildMain()
    {
        var home = new SceneObject("MainCamera") { Tag = Camera.MainTag };
        var camera = AddCamera(home, Layers.Mask("Default"));
        camera.Clear = CameraClear.Color;
        camera.Background = Palette.Night;
        return home;
    }

    private static SceneObject BuildInterface()
    {
        var home = new SceneObject("GUICamera");
        var camera = AddCamera(home, Layers.Mask("UI"));
        camera.Clear = CameraClear.Depth;
        camera.Depth = 10f;
        camera.IsInterface = true;
        return home;
    }

    private static Camera AddCamera(SceneObject home, int layers)
    {
        home.Transform.Position = new Vector3(0f, 0f, -Distance);
        home.Add<CameraSetup>().AddToTouchManager = true;
        var camera = home.Get<Camera>()!;
        camera.IsOrthographic = true;
        camera.OrthographicSize = ScreenInfo.InterfaceHeight / 2f;
        camera.CullingMask = layers;
        camera.Near = 1f;
        camera.Far = Distance * 2f;
        return camera;
    }
}
