using Orvel.Analytics;
using Orvel.Saving;

namespace Orvel.AgeGates;

/// <summary>Reports how a gate has ended.</summary>
public static class TelemetryEvents
{
    private const string SentKey = "MixedGateTelemetrySent";

    public static void LogResult(
        string contextName, string? location, AgeGateChallengeType type, AgeGateChallengeResult result, int failedAttempts, string? telemetryLocation)
    {
        if (Enum.IsDefined(result))
            LogResultEvent(
                contextName, location, type, result == AgeGateChallengeResult.Cancelled ? "Closed" : result.ToString(),
                failedAttempts, telemetryLocation);
        if (type != AgeGateChallengeType.Age || SaveManager.Instance.Load(SentKey, false)) return;
        SaveManager.Instance.Save(SentKey, true);
        LogMixedGateEvents();
    }

    public static void LogResultEvent(
        string contextName, string? location, AgeGateChallengeType type, string? result, int failedAttempts, string? telemetryLocation)
    {
        var report = new TelemetryEvent(contextName.Contains("AgeGate", StringComparison.Ordinal) ? "AgeGate" : contextName);
        if (!string.IsNullOrEmpty(location)) report.AddParameter("Location", location);
        if (!string.IsNullOrEmpty(result)) report.AddParameter("Age Gate Result", result);
        report.AddParameter("Failed Attempts", $"{failedAttempts}");
        report.AddParameter("Challenge Type", type.ToString());
        OrvelTelemetry.LogEvent(EventName(telemetryLocation, type, result), report.GetParameters, true);
        OrvelTelemetry.LogEvent(report, true);
    }

    public static void LogMixedGateEvents()
    {
        var isUnderage = AgeGate.UserInfo.IsUnderage;
        OrvelTelemetry.LogEvent(isUnderage ? "MixedGate.UnderAge" : "MixedGate.OverAge", null, true);
        OrvelTelemetry.LogEvent(new TelemetryEvent("MixedGate") { GetParameters = { ["IsUnderage"] = isUnderage.ToString() } }, true);
    }

    internal static string EventName(string? location, AgeGateChallengeType type, string? step) =>
        $"{location}{(string.IsNullOrEmpty(location) ? "" : ".")}AgeGate.{type}.{step}";
}
