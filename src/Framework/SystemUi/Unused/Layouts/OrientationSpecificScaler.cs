using Orvel.Core;
using Orvel.Hardware;

namespace Orvel.SystemUi;

/// <summary>Scales its object while the screen has a certain orientation.</summary>
public sealed partial class OrientationSpecificScaler : Component
{
    public enum Orientation
    {
        Landscape = 0,
        Portrait = 1,
    }

    [Copied] public Orientation _orientation;

    /// <summary>Multiplies the object's own scale.</summary>
    [Copied] public Vector3 _scale = Vector3.One;

    private IDisplay? _display;
    private Vector3 _initialScale;

    /// <summary>A square screen is neither.</summary>
    public static bool IsEqualToScreenOrientation(Orientation orientation) =>
        orientation == Orientation.Portrait ? Screen.Width < Screen.Height : Screen.Width > Screen.Height;

    protected override void OnCreate()
    {
        _initialScale = Transform.LocalScale;
        _display = CoreServices.Get<IHardwareService>()?.GetDevice<IDisplay>();
        _display?.AspectRatioChanged += OnAspectRatioChanged;
        if (_display is not null) OnAspectRatioChanged(_display);
        else Apply(IsEqualToScreenOrientation(_orientation));
    }

    protected override void OnDestroy() => _display?.AspectRatioChanged -= OnAspectRatioChanged;

    private void OnAspectRatioChanged(IDisplay display) => Apply(display.ContentAspectRatio < 1f == (_orientation == Orientation.Portrait));

    private void Apply(bool isScaled) => Transform.LocalScale = isScaled ? _initialScale * _scale : _initialScale;
}
