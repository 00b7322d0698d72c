using Orvel.Configurations;

namespace Orvel.Analytics.Configurations;

/// <summary>Lets configurations tell telemetry where they came from.</summary>
public sealed class ConfigurationsUserProperties : IUserProperties
{
    public string this[string key]
    {
        set => OrvelTelemetry.SetUserProperty(key, value);
    }
}
