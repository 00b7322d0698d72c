namespace Orvel.Racing.Debug;

/// <summary>The views that the marketing camera goes through. Fields of view are vertical, in degrees.</summary>
public sealed partial class MarketingCameraData : DataAsset
{
    [Copied] public List<sStaticData> StaticData { get; set; } = [];

    [Copied] public List<sCarData> CarData { get; set; } = [];

    /// <summary>A camera that stands in the world.</summary>
    public readonly record struct sStaticData(Vector3 WorldPosition, Quaternion WorldRotation, float FOV);

    /// <summary>A camera on the car, placed from the anchor that race cameras follow.</summary>
    public readonly record struct sCarData(Vector3 LocalPosition, Quaternion LocalRotation, float FOV);
}
