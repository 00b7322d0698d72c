namespace Orvel.Racing.Rendering;

/// <summary>Tells tools that a field holds a score of a device.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DeviceMarkAttribute(DeviceMarkAttribute.eScoreType scoreType) : Attribute
{
    public enum eScoreType
    {
        DEVICE_3D_MARK = 0,
        DEVICE_MEM_MARK = 1,
    }

    public eScoreType ScoreType { get; } = scoreType;
}
