namespace Orvel.Hardware;

public interface IBattery : IHardwareDevice
{
    /// <summary>How full it is, 0 to 1.</summary>
    float Level { get; }

    BatteryStatus Status { get; }
}

/// <inheritdoc/>
public sealed class GenericBattery : IBattery
{
    public float Level => Device.Platform.BatteryLevel;

    public BatteryStatus Status => Device.Platform.BatteryStatus;
}
