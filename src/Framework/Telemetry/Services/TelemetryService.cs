using Orvel.Saving;
using Orvel.Saving.Analytics;

namespace Orvel.Analytics.Services;

/// <summary>Leads from the telemetry to one place that takes events. While that place isn't ready, a small queue holds them.</summary>
public abstract class TelemetryService
{
    /// <summary>Events that come when so many wait are lost.</summary>
    private const int MostQueuedEvents = 21;

    private const string FirstLaunchKey = "FirstLaunch";

    private static readonly PerEngine<bool> s_isLaunchNoted = new(static () => false);

    /// <summary>An event that waits for <see cref="LogInitEvents"/>.</summary>
    public readonly record struct SQueuedEvent(string EventName, Dictionary<string, string?>? Parameters);

    public abstract string Name { get; }

    /// <summary>A service that is off has its events queued.</summary>
    public bool IsEnabled
    {
        get => Enabled;
        set => SetEnabled(value);
    }

    /// <summary>For services that can tell more about their work.</summary>
    public bool DebugEnabled { get; set; }

    /// <inheritdoc cref="DebugEnabled"/>
    public bool LoggingEnabled { get; set; }

    protected bool Enabled { get; set; } = true;

    protected bool IsInitialized { get; private set; }

    /// <summary>The name under which the service may save values.</summary>
    protected string? SaveManagerKey { get; private set; }

    /// <summary>What waits for the service; null from <see cref="LogInitEvents"/> on.</summary>
    protected Queue<SQueuedEvent>? QueuedEvents { get; private set; } = [];

    /// <summary>Runs when the service is registered.</summary>
    public virtual void Initialize(string saveManagerKey)
    {
        SetUserProperty("PLATFORM", "Google");
        SetUserProperty("APP_VERSION", Device.Version);
        if (!IsInitialized)
        {
            SaveManagerKey = saveManagerKey + Name;
            IsInitialized = true;
        }

        SetEnabled(Enabled);
        NoteLaunch();
    }

    /// <summary>Keeps an event until the service is ready.</summary>
    public virtual void QueueEvent(string eventName, Dictionary<string, string?>? parameters)
    {
        if (QueuedEvents is { Count: < MostQueuedEvents }) QueuedEvents.Enqueue(new SQueuedEvent(eventName, parameters));
    }

    /// <summary>The service is ready: logs what waited for it, and what saving had to report before there was telemetry.</summary>
    public virtual void LogInitEvents()
    {
        SaveManagerTelemetry.EventQueued -= OnSaveManagerEventQueued;
        SaveManagerTelemetry.EventQueued += OnSaveManagerEventQueued;
        while (QueuedEvents is not null && QueuedEvents.TryDequeue(out var queued))
            if (Enabled && CanLogEvent(queued.EventName)) Guard.Call(this, service => service.LogEvent(queued.EventName, queued.Parameters));
        QueuedEvents = null;
        OnSaveManagerEventQueued();
    }

    /// <summary>True while events should wait although the service is on.</summary>
    public abstract bool CanQueueEvents();

    public abstract void EndTimedEvent(string eventName, Dictionary<string, string?>? parameters);

    public abstract void RemoveUserProperty(string key);

    public abstract void SetUserProperty(string key, string value);

    public abstract void AddUserProperty(string key, Dictionary<string, string?> parameters);

    public abstract void AppendUserProperty(string key, Dictionary<string, string?> parameters);

    public abstract void StartTimedEvent(string eventName, Dictionary<string, string?>? parameters);

    /// <summary>Called when all properties have been set anew.</summary>
    public abstract void UpdateUserProperties();

    /// <summary>False for events that the service doesn't want.</summary>
    public abstract bool CanLogEvent(string eventName);

    public abstract void LogEvent(string eventName, Dictionary<string, string?>? parameters);

    protected virtual void SetEnabled(bool isEnabled) => Enabled = isEnabled;

    protected static bool IsEventListed(string eventName, List<string>? events) => events?.Contains(eventName) == true;

    // The first start of an installation counts as such to its end, and at the next one until telemetry is there.
    private static void NoteLaunch()
    {
        if (s_isLaunchNoted.Value || SaveManager.IsInstanceNull || !SaveManager.Instance.IsFirstLaunch) return;
        // Only by the first service, or the second would take this start for the next.
        s_isLaunchNoted.Value = true;
        SaveManager.Instance.Save(FirstLaunchKey, !SaveManager.Instance.ContainsKey(FirstLaunchKey));
    }

    private static void OnSaveManagerEventQueued()
    {
        while (SaveManagerTelemetry.QueuedEvents.TryDequeue(out var queued))
            OrvelTelemetry.LogEvent(queued.Name, queued.Parameters!, queued.IsWhitelistIgnored);
    }
}
