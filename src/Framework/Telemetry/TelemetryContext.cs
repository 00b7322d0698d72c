namespace Orvel.Analytics;

/// <summary>What the player is looking at: a screen's name in telemetry, with the events that are reported when it closes.</summary>
public sealed class TelemetryContext(string contextName, bool trackTelemetry)
{
    private readonly List<TelemetryEvent> _contextEvents = [];

    public string ContextName { get; } = contextName;

    /// <summary>Whether the screen takes part in telemetry at all; it looks itself.</summary>
    public bool TrackTelemetry { get; } = trackTelemetry;

    /// <summary>Collects an event. A unique one takes the place of all others.</summary>
    public void AddEvent(TelemetryEvent contextEvent)
    {
        if (contextEvent.IsUniqueEvent) ClearEvents();
        _contextEvents.Add(contextEvent);
    }

    public void ClearEvents() => _contextEvents.Clear();

    /// <summary>Reports what was collected, and keeps it.</summary>
    public void LogEvents()
    {
        // Listeners may collect more meanwhile.
        foreach (var collected in _contextEvents.ToArray()) OrvelTelemetry.LogEvent(collected);
    }
}
