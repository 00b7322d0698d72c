using Orvel.Cameras;

namespace Orvel.Videos.Output.Video;

/// <summary>Shows a video behind or before all that a camera sees.</summary>
public sealed partial class CameraVideoTarget : VideoTarget
{
    /// <summary>Used where the game has no interface camera.</summary>
    [Copied] public Camera? _camera;

    /// <summary>0 to 1.</summary>
    [Copied] public float TargetCameraAlpha = 1f;

    [Copied] public CameraPlane _cameraPlane;

    public enum CameraPlane
    {
        FarClip = 0,
        NearClip = 1,
    }

    public override VideoOutputRenderMode RenderMode => (VideoOutputRenderMode)_cameraPlane;

    public Camera? GetCamera() => CameraManager.IsInstanceNull ? _camera : CameraManager.Instance.GUICamera;

    public override Vector2 GetTargetSize() => _camera.Exists() ? new Vector2(2f, 1f) * _camera.OrthographicSize : Vector2.Zero;

    public override void SetScaledSize(Vector2 size) => _camera.IfExists()?.OrthographicSize = size.Y;
}
