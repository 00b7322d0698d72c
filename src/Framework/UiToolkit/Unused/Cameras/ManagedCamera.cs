namespace Orvel.Cameras;

/// <summary>Registers a camera by name for as long as this object lives.</summary>
public sealed partial class ManagedCamera : Component
{
    /// <summary>The unique name under which the camera is registered.</summary>
    [Copied] public string CameraName = "";

    /// <summary>The camera; this object's own when left empty.</summary>
    [Copied] public Camera? _camera;

    protected override void OnCreate()
    {
        _camera ??= Get<Camera>();
        if (_camera.Exists()) CameraManager.Instance.RegisterCamera(CameraName, _camera, true);
    }

    // A camera that was refused must not take the name from the one that has it.
    protected override void OnDestroy()
    {
        if (_camera is not null && !CameraManager.IsInstanceNull && CameraManager.Instance.IsRegistered(CameraName, _camera))
            CameraManager.Instance.UnregisterCamera(CameraName);
    }
}
