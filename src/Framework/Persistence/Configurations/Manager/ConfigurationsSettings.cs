using Orvel.Initialization;

namespace Orvel.Configurations;

/// <summary>How this app gets its configurations.</summary>
public sealed partial class ConfigurationsSettings : ModuleSettings
{
    private static readonly PerEngine<ConfigurationsSettings> s_standIn = new(Create<ConfigurationsSettings>);

    /// <summary>The maker's name as the configuration server knows it.</summary>
    [Copied] public string _brandName = "";

    /// <summary>The app's name as the configuration server knows it.</summary>
    [Copied] public string _appName = "";

    /// <summary>Asks no server: the documents in the app count as its answers.</summary>
    [Copied] public bool _isOffline;

    /// <summary>The server's address with a slash at its end.</summary>
    [Copied] public string ProductionURL = "";

    /// <summary>The address of the server for trying things out.</summary>
    [Copied] public string DevelopmentURL = "";

    /// <summary>The server's public RSA key as XML ("RSAKeyValue"). Only documents that it signed are taken; without a key, none.</summary>
    [Copied] public string PublicKey = "";

    /// <summary>The settings among those of the framework, or empty ones.</summary>
    public static ConfigurationsSettings Current => FrameworkSettings.Instance.IfExists()?.Get<ConfigurationsSettings>() ?? s_standIn.Value;

    public string BrandName => _brandName;

    public string AppName => _appName;

    public bool IsOffline => _isOffline;

    public bool HasAppKeys => BrandName.Length > 0 && AppName.Length > 0;
}
