using Orvel.Initialization;
using Orvel.Patterns.Singleton;

namespace Orvel.Analytics.Services;

public sealed partial class AnalyticsServiceSettings : ModuleSettings
{
    /// <summary>Listens for a store that tells which advertisement led to the installation.</summary>
    [Copied] public bool IsSearchAdAttributionEnabled { get; set; } = true;
}

/// <summary>The module of the analytics service. It counts as ready only once the client has started, so let no module depend on it.</summary>
public sealed class AnalyticsServiceInitializer : ModuleInitializer<AnalyticsServiceSettings>
{
    protected override void InitializeModule()
    {
        AnalyticsServiceWrapper.Load();
        if (Settings is { IsSearchAdAttributionEnabled: true }) SearchAdAttributionDetailsListener.PrewarmInstance();
        OnSuccess();
    }

    protected override bool IsModuleInitialized() => AnalyticsServiceWrapper.Initialized;
}

/// <summary>A store's plugin would call it by name.</summary>
public sealed class SearchAdAttributionDetailsListener : SingletonComponent<SearchAdAttributionDetailsListener>
{
    public void AttributionTokenReceived(string token) => OrvelTelemetry.AttributionTokenReceived(token);
}
