namespace Orvel.Racing.Rendering;

/// <summary>One choice for one concern of the picture, and the marks from which a device gets it.</summary>
public abstract class TierSetting
{
    [DeviceMark(DeviceMarkAttribute.eScoreType.DEVICE_3D_MARK)] public int m_Min3DMark;
    [DeviceMark(DeviceMarkAttribute.eScoreType.DEVICE_MEM_MARK)] public int m_MinMemMark;

    public virtual void Initialize()
    {
    }

    /// <summary>Puts it into effect; settings that are only asked do nothing.</summary>
    public virtual void ApplySetting()
    {
    }
}
