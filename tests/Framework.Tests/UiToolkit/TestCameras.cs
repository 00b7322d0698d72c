using Orvel.Cameras;

namespace Orvel.Framework.Tests.UiToolkit;

/// <summary>Plain templates of the two shared cameras.</summary>
internal static class TestCameras
{
    public static void Register()
    {
        foreach (var name in (string[])[CameraManager.MainCameraName, CameraManager.GUICameraName])
            Resources.RegisterTemplate($"Prefabs/Cameras/{name}", () =>
            {
                var home = new SceneObject(name);
                home.Add<Camera>().IsOrthographic = true;
                return home;
            });
    }
}
