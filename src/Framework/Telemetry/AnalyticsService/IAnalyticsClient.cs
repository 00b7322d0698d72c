namespace Orvel.Analytics.Services;

/// <summary>
/// The client library of an analytics service. Register one with the core services to send somewhere; dictionaries are only lent to it.
/// </summary>
public interface IAnalyticsClient
{
    bool Logging { set; }

    void SetTrackingOptions(IReadOnlyDictionary<string, bool> options);

    /// <summary>Switches off whatever could tell one child from another.</summary>
    void EnableCoppaControl();

    void TrackSessionEvents(bool tracks);

    void Start(string apiKey, string? userId);

    void SetServerUrl(string url);

    /// <summary>Changes nothing when the user has that property.</summary>
    void SetOnceUserProperty(string key, string value);

    void AddUserProperty(string key, int amount);

    void AddUserProperty(string key, IReadOnlyDictionary<string, object?> values);

    void AppendUserProperty(string key, IReadOnlyDictionary<string, object?> values);

    void SetUserProperties(IReadOnlyDictionary<string, object?> properties);

    void LogEvent(string name, IReadOnlyDictionary<string, object?>? properties);
}
