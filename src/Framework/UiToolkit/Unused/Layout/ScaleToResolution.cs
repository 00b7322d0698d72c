using Orvel.Cameras;
using Orvel.Hardware;

namespace Orvel.UI.Components.Scaling;

/// <summary>The edge that stays in place when an object is enlarged.</summary>
public enum ScaleToResolutionAnchor
{
    None = 0,
    Left = 1,
    Right = 2,
    Bottom = 3,
    Top = 4,
}

public enum ScaleToResolutionType
{
    All = 0,
    WidthOnly = 1,
    HeightOnly = 2,
}

/// <summary>
/// Enlarges an object when the screen's aspect ratio differs from the one it was designed for, so that backgrounds still cover the whole screen.
/// </summary>
public sealed partial class ScaleToResolution : Component
{
    /// <summary>The screen that the object was made for, in any unit.</summary>
    [Copied] public Vector2 _defaultSize = new(1024f, 768f);

    [Copied] public ScaleToResolutionAnchor _anchor;

    [Copied] public ScaleToResolutionType _scaleType;

    /// <summary>The camera that shows the object; the interface camera when left empty.</summary>
    [Copied] public Camera? _cameraToUse;

    private IDisplay? _display;
    private Vector3 _initialScale;
    private Vector3 _initialPosition;

    protected override void OnCreate()
    {
        _initialScale = Transform.LocalScale;
        _initialPosition = Transform.LocalPosition;
        _display = MainDisplay.Find();
        if (_display is null)
        {
            ScaleTo(Screen.Width, Screen.Height);
            return;
        }

        _display.AspectRatioChanged += OnAspectRatioChanged;
        OnAspectRatioChanged(_display);
    }

    protected override void OnDestroy()
    {
        if (_display is not null) _display.AspectRatioChanged -= OnAspectRatioChanged;
    }

    private void OnAspectRatioChanged(IDisplay display) => ScaleTo(display.ContentArea.Width, display.ContentArea.Height);

    private void ScaleTo(float width, float height)
    {
        float across = _defaultSize.X / width, up = _defaultSize.Y / height;
        var ratio = MathF.Max(across, up) / MathF.Min(across, up);
        _cameraToUse = _cameraToUse.IfExists() ?? CameraManager.Instance.GUICamera;
        var offset = (ratio - 1f) * (_cameraToUse is { IsOrthographic: true } camera ? camera.OrthographicSize : 1f);
        Transform.LocalPosition = _initialPosition + offset * _anchor switch
        {
            ScaleToResolutionAnchor.Left => Vector3.UnitX,
            ScaleToResolutionAnchor.Right => -Vector3.UnitX,
            ScaleToResolutionAnchor.Bottom => Vector3.UnitY,
            ScaleToResolutionAnchor.Top => -Vector3.UnitY,
            _ => Vector3.Zero,
        };
        Transform.LocalScale = _initialScale * new Vector3(
            _scaleType == ScaleToResolutionType.HeightOnly ? 1f : ratio, _scaleType == ScaleToResolutionType.WidthOnly ? 1f : ratio, 1f);
    }
}
