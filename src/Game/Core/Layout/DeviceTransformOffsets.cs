namespace Orvel;

/// <summary>Carries offsets that were made for kinds of devices. It applies none of them.</summary>
public sealed partial class DeviceTransformOffsets : Component
{
    /// <summary>One for each kind of device.</summary>
    [Copied] public DeviceTransformOffsetsData[] _offestsDatas = [];

    /// <summary>Whether they are meant for the moment of creation.</summary>
    [Copied] public bool _applyOnAwake = true;

    public readonly record struct DeviceTransformOffsetsData(Vector3 PositionOffset, Vector3 ScaleOffset);
}
