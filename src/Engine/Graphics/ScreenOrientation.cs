namespace Orvel.Engine;

/// <summary>How the device is held. A window only knows <see cref="Portrait"/> and <see cref="LandscapeLeft"/>.</summary>
public enum ScreenOrientation
{
    Unknown = 0,
    Portrait = 1,
    PortraitUpsideDown = 2,
    LandscapeLeft = 3,
    LandscapeRight = 4,
}
