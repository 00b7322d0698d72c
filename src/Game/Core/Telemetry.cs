using Orvel.Analytics;

namespace Orvel.Racing.Core;

/// <summary>The game's events for telemetry, one method each.</summary>
public static class Telemetry
{
    public static void CloseLoading(string? entryPoint, string? exitPoint) => OrvelTelemetry.LogEvent("CloseLoading", new Dictionary<string, string?>
    {
        ["entry_point"] = entryPoint,
        ["exit_point"] = exitPoint,
        ["custom"] = "True",
    });
}
