namespace Orvel.Racing.Core;

/// <summary>Gathers the values of a telemetry event over some time.</summary>
public class TelemetryTracker
{
    protected DateTime m_StartTime = Device.Platform.UtcNow;

    /// <summary>The name under which a car is reported.</summary>
    public static string? CheckName(string? vehicleName) => vehicleName == nameof(eVehicleID.Zovo) ? "Vavuva" : vehicleName;

    /// <summary>The seconds since the start, with their fraction.</summary>
    public string GetDuration() => $"{(Device.Platform.UtcNow - m_StartTime).TotalSeconds}";

    public virtual void Clean()
    {
    }
}
