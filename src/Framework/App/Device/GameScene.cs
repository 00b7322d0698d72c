using Orvel.Cameras;

namespace Orvel.Platforms;

/// <summary>Switches the shared main camera off while the game's scene is there, which brings cameras of its own.</summary>
public sealed class GameScene : Component
{
    protected override void OnCreate() => SetMainCamera(false);

    protected override void OnDestroy()
    {
        if (!CameraManager.IsInstanceNull) SetMainCamera(true);
    }

    private static void SetMainCamera(bool enabled)
    {
        if (CameraManager.Instance[CameraManager.MainCameraName] is { } camera) camera.Enabled = enabled;
    }
}
