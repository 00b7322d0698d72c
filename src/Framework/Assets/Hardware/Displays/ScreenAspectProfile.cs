namespace Orvel.Hardware;

/// <summary>What applies to screens of some shapes.</summary>
public interface IScreenAspectProfile
{
    void Apply();

    /// <param name="aspect">Width by height.</param>
    bool IsApplicable(float aspect);
}

/// <summary>Says how devices with screens of some shapes may be held.</summary>
[Record]
public sealed partial class ScreenAspectProfile : IScreenAspectProfile
{
    /// <summary>For those who author it.</summary>
    public string _name = "";

    /// <summary>The ways in which the picture turns with the device.</summary>
    public List<ScreenOrientation> _autoRotateOrientations = [];

    /// <summary>The narrowest shape, width by height.</summary>
    public float _minAspectRatio;

    /// <summary>The widest shape, width by height.</summary>
    public float _maxAspectRatio = 3f;

    public void Apply() => Screen.AllowedOrientations = [.. _autoRotateOrientations];

    public bool IsApplicable(float aspect) => _minAspectRatio <= aspect && aspect <= _maxAspectRatio;
}
