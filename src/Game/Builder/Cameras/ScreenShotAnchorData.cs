using Orvel.Platforms;

namespace Orvel.Racing.Builder;

/// <summary>From where the picture of a track is taken, on screens of some shapes.</summary>
[Record]
public sealed partial class ScreenShotAnchorData
{
    public List<DeviceInfo.eScreenRatio> m_ScreenRatios = [];

    public Transform? m_CameraAnchorTransform;

    /// <summary>The vertical angle, in degrees.</summary>
    public float m_FOV = 32f;
}
