namespace Orvel.Analytics;

/// <summary>What the player is looking at: a screen's name in telemetry.</summary>
public sealed class TelemetryContext(string contextName, bool trackTelemetry)
{
    public string ContextName { get; } = contextName;

    public bool TrackTelemetry { get; } = trackTelemetry;
}
