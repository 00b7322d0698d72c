using System.Collections;
using System.Linq;
using Orvel.Advertising;
using Orvel.Configurations;
using Orvel.Json;
using Orvel.Purchasing.Localization;

namespace Orvel.OrvelNetwork.Distribution;

/// <summary>The brand of each app, and the countries in which a brand must not be promoted.</summary>
public sealed class OrvelNetworkDistributionConfiguration : FilterableConfiguration
{
    public const string ConfigFileName = "OrvelNetworkDistribution";

    private Hashtable _appBrands = [];
    private Hashtable _brandBlocked = [];

    public event Action<DynamicConfiguration>? DataServerError;

    protected override string Key => ConfigFileName;

    public bool IsAppAvailable(string appCode, string countryCode) =>
        _appBrands[appCode] is not string { Length: > 0 } brand || _brandBlocked.GetTexts(brand)?.Contains(countryCode) != true;

    protected override void LoadFromJsonFile(JsonFile document)
    {
        _appBrands = document.Values["APP_BRANDS"] as Hashtable ?? _appBrands;
        _brandBlocked = document.Values["BRAND_BLOCKED"] as Hashtable ?? _brandBlocked;
    }

    protected override void OnServerResponseError(DataServerRequest request)
    {
        base.OnServerResponseError(request);
        DataServerError?.Invoke(this);
    }
}

/// <summary>Holds the one <see cref="OrvelNetworkDistributionConfiguration"/>.</summary>
public static class OrvelNetworkDistributionUtility
{
    private static readonly PerEngine<OrvelNetworkDistributionConfiguration?> s_distributionConfiguration = new(static () => null);
    private static readonly PerEngine<Action<DynamicConfiguration>?> s_updated = new(static () => null);

    /// <summary>It has new values, or the server has failed: either way, whoever waits can go on.</summary>
    public static event Action<DynamicConfiguration>? Updated { add => s_updated.Value += value; remove => s_updated.Value -= value; }

    public static void LoadConfiguration()
    {
        if (s_distributionConfiguration.Value is not null) return;
        var configuration = s_distributionConfiguration.Value = DataAsset.Create<OrvelNetworkDistributionConfiguration>();
        configuration.Updated += OnUpdated;
        configuration.DataServerError += OnUpdated;
        configuration.Load();
    }

    /// <summary>In the user's country, as the server tells it; without one, in that of the system.</summary>
    public static bool IsAppAvailable(string appCode) => s_distributionConfiguration.Value?.IsAppAvailable(appCode, CountryCode) ?? true;

    private static string CountryCode =>
        DataServerClientLocale.IsUnknownCountryCode(DataServerClient.ClientCountryCode)
            ? StoreLocalization.Locale.CountryCode
            : DataServerClient.ClientCountryCode;

    private static void OnUpdated(DynamicConfiguration configuration) => Guard.Raise(s_updated.Value, configuration);
}
