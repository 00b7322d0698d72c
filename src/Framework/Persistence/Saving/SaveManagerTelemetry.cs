using Orvel.Saving.FileStorage;

namespace Orvel.Saving.Analytics;

/// <summary>What went wrong while saving, kept until telemetry is ready for it.</summary>
public static class SaveManagerTelemetry
{
    private static readonly PerEngine<Queue<TelemetryEvent>> s_queuedEvents = new(() => []);
    private static readonly PerEngine<Action?> s_eventQueued = new(() => null);

    /// <summary>Raised after each event that is queued.</summary>
    public static event Action? EventQueued
    {
        add => s_eventQueued.Value += value;
        remove => s_eventQueued.Value -= value;
    }

    public static Queue<TelemetryEvent> QueuedEvents => s_queuedEvents.Value;

    public static bool CloudEnabled => false;

    public static void LogEvent(string logType, SavingTelemetryEventType eventType, Dictionary<string, string>? parameters = null)
    {
        parameters ??= [];
        parameters["eventType"] = eventType.ToString();
        parameters["TYPE"] = logType;
        QueuedEvents.Enqueue(new TelemetryEvent("DEBUG", parameters, true));
        s_eventQueued.Value?.Invoke();
    }

    public static void LogException(string logType, SavingTelemetryEventType eventType, Exception exception) =>
        LogEvent(logType, eventType, new Dictionary<string, string> { ["EXCEPTION"] = WithoutName(exception.ToString()) });

    public static void LogException(string logType, InvalidSignatureException exception) =>
        LogEvent(logType, SavingTelemetryEventType.MismatchedHash, new Dictionary<string, string>
        {
            ["expectedSignature"] = exception.ExpectedSignature is { } found ? Convert.ToBase64String(found) : "null",
            // Telemetry may lie in a file on this computer, and with the right signature anybody could pass a changed save file off as ours.
            ["signature"] = "null",
            ["signedData"] = exception.SignedData ?? "null",
        });

    // On a desktop, paths often hold the name of the player or a parent, which is nobody's business.
    private static string WithoutName(string text)
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        return home.Length > 1 ? text.Replace(home, "~", StringComparison.OrdinalIgnoreCase) : text;
    }
}

/// <summary>An event for telemetry, which may pass the list of allowed ones by.</summary>
public sealed record TelemetryEvent(string Name, Dictionary<string, string> Parameters, bool IsWhitelistIgnored);

/// <summary>What can go wrong while saving, sent by name.</summary>
public enum SavingTelemetryEventType
{
    MismatchedHash,
    MismatchedLegacyHash,
    HashWriteException,
    SaveFileWriteException,
    HashReadException,
    SaveFileReadException,
    ModuleUpdateSuccess,
    ModuleUpdateFailure,
    LegacyLoadingFailure,
}
