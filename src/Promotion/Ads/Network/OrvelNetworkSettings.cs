using Orvel.Initialization;

namespace Orvel.OrvelNetwork.Services;

/// <summary>Where the maker's network is found. With empty addresses nothing is asked of it.</summary>
public sealed partial class OrvelNetworkSettings : ModuleSettings
{
    private static readonly PerEngine<OrvelNetworkSettings> s_default = new(static () => new OrvelNetworkSettings());

    /// <summary>Of the content network, ending with a slash.</summary>
    [Copied] public string ContentAddress = "";

    /// <summary>Of the network's API, without a slash at its end.</summary>
    [Copied] public string ApiAddress = "";

    /// <summary>The app with this short code speaks to the API's test stage.</summary>
    [Copied] public string DevelopmentProjectCode = "";

    /// <summary>The hosts of the stores' pages.</summary>
    [Copied] public string GooglePlayHost = "", AppleAppStoreHost = "";

    [Copied] public string ProviderToken = "";

    /// <summary>What the digests of the services' master keys were made with.</summary>
    [Copied] public string SdkKeySalt = "";

    public static OrvelNetworkSettings Current => FrameworkSettings.Instance.IfExists()?.Get<OrvelNetworkSettings>() ?? s_default.Value;
}
