namespace Orvel.Cameras;

/// <summary>How much of the interface each screen shows.</summary>
public sealed partial class SceneCameraSetup : DataAsset
{
    public const string Path = "Prefabs/Cameras/SceneCameraSetup";

    /// <summary>Off leaves the cameras as they are, whatever screen opens.</summary>
    [Copied] public bool _respectSafeAreas = true;

    /// <summary>Half the height that the cameras show on a screen that is not listed, in units.</summary>
    [Copied] public float _defaultCameraOrthographicSize = 384f;

    /// <summary>On a display of exactly this width by height nothing is changed.</summary>
    [Copied] public float _minSupportAspectRatio = 4f / 3f;

    /// <summary>Half the height that the cameras show on the listed screens, in units.</summary>
    [Copied] public float _orthographicSize = 320f;

    /// <summary>The screens that are shown larger, by the keys of their views.</summary>
    [Copied] public List<string> _sceneKeys = [];

    public static SceneCameraSetup? GetCameraSetup() => Resources.Load<SceneCameraSetup>(Path);

    /// <summary>Sizes the cameras for the screen that opens.</summary>
    public void RefreshCamerasForScene(string sceneKey)
    {
        if (!_respectSafeAreas || MathF.Abs(Screen.Aspect - _minSupportAspectRatio) <= float.Epsilon) return;
        if (ContainsKeyForScene(sceneKey)) CameraManager.Instance.ChangeOrthographicSize(_orthographicSize);
        else ReloadDefaults();
    }

    public void ReloadDefaults() => CameraManager.Instance.ChangeOrthographicSize(_defaultCameraOrthographicSize);

    public bool ContainsKeyForScene(string sceneKey) => _sceneKeys.Contains(sceneKey);
}
