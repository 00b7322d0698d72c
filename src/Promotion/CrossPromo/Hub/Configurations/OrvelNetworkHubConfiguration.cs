using Orvel.Advertising.Configurations;

namespace Orvel.OrvelNetwork.Configurations;

/// <summary>Where and when the hub and its interstitials may show.</summary>
public sealed class OrvelNetworkHubConfiguration : AdWrapperConfiguration
{
    public const string ConfigFileName = "OrvelNetworkHub";

    protected override string Key => ConfigFileName;
}
