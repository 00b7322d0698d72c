using Orvel.Cameras;

namespace Orvel.UI.Components;

/// <summary>
/// While enabled, keeps an object at the same relative position on the screen for which it was laid out, whatever the actual resolution.
/// </summary>
public sealed partial class ScreenAnchor : Behaviour
{
    /// <summary>The area within which an object keeps its relative position.</summary>
    public enum RemapMode
    {
        None = 0,

        /// <summary>The whole screen.</summary>
        Screen = 1,

        /// <summary>The camera's viewport.</summary>
        Viewport = 2,
    }

    /// <summary>The camera that shows the object, by its name.</summary>
    [Copied] public string _cameraID = CameraManager.GUICameraName;

    /// <summary>Size of the screen for which the object was laid out, in units. Its centre is at the world origin.</summary>
    [Copied] public Vector2 _referenceResolution = new(1024f, 768f);

    [Copied] public RemapMode _horizontalMode = RemapMode.Viewport;

    [Copied] public RemapMode _verticalMode = RemapMode.Viewport;

    /// <summary>Keeps clear of rounded corners and cameras in the display.</summary>
    [Copied] public bool _isSafeAreaEnabled = true;

    private Vector3 _initialPosition;

    protected override void OnEnable() => _initialPosition = Transform.Position;

    protected override void OnDisable() => Transform.Position = _initialPosition;

    protected override void OnFrame()
    {
        if (_cameraID.Length == 0 || CameraManager.IsInstanceNull || CameraManager.Instance.Find(_cameraID) is not { } camera) return;
        var position = _initialPosition;
        if (FindArea(camera, _horizontalMode) is { } across) position.X = Remap(camera, across).X;
        if (FindArea(camera, _verticalMode) is { } up) position.Y = Remap(camera, up).Y;
        Transform.Position = position;
    }

    private Rect? FindArea(Camera camera, RemapMode mode)
    {
        if (mode == RemapMode.None) return null;
        var area = mode == RemapMode.Viewport ? camera.PixelRect : new Rect(0f, 0f, Screen.Width, Screen.Height);
        if (!_isSafeAreaEnabled) return area;
        Vector2 min = Vector2.Max(area.Min, Screen.SafeArea.Min), max = Vector2.Min(area.Max, Screen.SafeArea.Max);
        return max.X > min.X && max.Y > min.Y ? new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y) : area;
    }

    private Vector3 Remap(Camera camera, Rect area)
    {
        var part = Vector2.Clamp(_initialPosition.XY() / _referenceResolution + new Vector2(0.5f), Vector2.Zero, Vector2.One);
        return camera.ScreenToWorld(new Vector3(area.Min + part * area.Size, _initialPosition.Z));
    }
}
