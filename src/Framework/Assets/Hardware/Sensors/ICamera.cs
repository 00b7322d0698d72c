namespace Orvel.Hardware;

/// <summary>Takes pictures of the world. The game never does, so none is ever found.</summary>
public interface ICamera : IHardwareDevice
{
    IReadOnlyList<(int Width, int Height)> AvailableResolutions { get; }

    /// <summary>The name of the camera that measures depths beside this one; empty without one.</summary>
    string DepthCameraName { get; }

    bool IsAutoFocusPointSupported { get; }

    bool IsFrontFacing { get; }

    /// <summary>What lens it has, such as "WideAngle".</summary>
    string Kind { get; }

    string Name { get; }
}
