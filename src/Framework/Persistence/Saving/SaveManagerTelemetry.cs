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
