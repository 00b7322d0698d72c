namespace Orvel.Hardware;

/// <summary>Feels how the device is moved and held.</summary>
public interface IAccelerometer : IHardwareDevice
{
    /// <summary>The last measure, in multiples of the earth's pull.</summary>
    Vector3 Acceleration { get; }

    /// <summary>How often it measured since the last frame.</summary>
    int EventCount { get; }

    IReadOnlyList<AccelerationEvent> Events { get; }

    AccelerationEvent GetEvent(int index);
}

/// <param name="Acceleration">In multiples of the earth's pull.</param>
/// <param name="DeltaTime">Seconds since the measure before.</param>
public readonly record struct AccelerationEvent(Vector3 Acceleration, float DeltaTime);
