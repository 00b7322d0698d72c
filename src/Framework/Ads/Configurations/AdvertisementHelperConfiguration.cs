using System.Collections;
using System.Globalization;
using System.Linq;
using Orvel.AgeGates;
using Orvel.Configurations;
using Orvel.CrossPromo;
using Orvel.Extensions;
using Orvel.Json;
using Orvel.OrvelNetwork.Services;
using static Orvel.Advertising.Configurations.AdvertisementAdConfig;

namespace Orvel.Advertising.Configurations;

/// <summary>Steers all advertisements. It is asked for anew at every start; most keys are named like their properties.</summary>
public sealed class AdvertisementHelperConfiguration : FilterableConfiguration
{
    private const int DefaultCooldown = 60;

    private static readonly string[] s_defaultDisabledLocations = ["Parent", "Generic_AllTabs", "Generic_Settings", "Generic_StoreBanner", "Generic_Store", "Generic_FAQ"];

    private Hashtable _values = [];

    public enum PriorityType
    {
        NONE = 0,
        CYCLE = 1,
        WATERFALL = 2,
    }

    /// <summary>The master switch.</summary>
    public bool Enabled => _values.GetValue(nameof(Enabled), false);

    /// <summary>The services to use, in their order, in upper case.</summary>
    public IReadOnlyList<string> AdServices { get; private set; } = [];

    public PriorityType AdPriorityType =>
        Enum.TryParse(_values.GetValue(nameof(PriorityType), ""), true, out PriorityType type) && Enum.IsDefined(type) ? type : PriorityType.WATERFALL;

    /// <summary>The least time between two, which depends on how often the app was launched.</summary>
    public int SecondsBetweenInterstitials { get; private set; }

    /// <summary>Seconds.</summary>
    public int TimedAdInterval => _values.GetValue("BaseTimedAdCooldown", DefaultCooldown) + SecondsBetweenInterstitials;

    public IReadOnlyList<string> ListOfDisabledLocations => _values.GetTexts(nameof(ListOfDisabledLocations)) ?? s_defaultDisabledLocations;

    public IReadOnlyList<string> ListOfEnabledTelemetryLocations => _values.GetTexts(nameof(ListOfEnabledTelemetryLocations)) ?? [];

    /// <summary>A document without rules leaves the earlier ones.</summary>
    public IReadOnlyList<ConditionalRule> ConditionalLocations { get; private set; } = [];

    /// <summary>The countries with and without the gate for mixed audiences.</summary>
    public Hashtable FilterActions => _values[nameof(FilterActions)] as Hashtable ?? [];

    public bool AdvertisementWarningEnabled => _values.GetValue(nameof(AdvertisementWarningEnabled), false);

    public bool AdvertisementWarningShowOnce => _values.GetValue(nameof(AdvertisementWarningShowOnce), false);

    /// <summary>Every so many attempts; never at 0.</summary>
    public int AdvertisementWarningFrequency => _values.GetValue(nameof(AdvertisementWarningFrequency), 1);

    public eWarningViewAction WarningViewAction => _values.GetValue(nameof(WarningViewAction), eWarningViewAction.NONE);

    public AgeGateChallengeType ChallengeType => _values.GetValue(nameof(ChallengeType), AgeGateChallengeType.Default);

    public bool ExitOnAdvertisementAgeGateFail => _values.GetValue(nameof(ExitOnAdvertisementAgeGateFail), false);

    public bool RemoveAdvertisementOnAgeGateFail => _values.GetValue(nameof(RemoveAdvertisementOnAgeGateFail), false);

    public int AdulthoodAge => _values.GetValue(nameof(AdulthoodAge), 14);

    /// <summary>Seconds.</summary>
    public int IntroAdvertisementTimeOutTime => _values.GetValue(nameof(IntroAdvertisementTimeOutTime), 5);

    public bool CanToggleAdvertisement => _values.GetValue(nameof(CanToggleAdvertisement), false);

    public bool CheckCacheStatusEverySession => _values.GetValue(nameof(CheckCacheStatusEverySession), false);

    public double HourlyIntervalToCheckCacheStatus => _values.GetValue(nameof(HourlyIntervalToCheckCacheStatus), 0d);

    protected override string Key => "AdvertisementHelper";

    protected override bool IsCacheEnabled => false;

    protected override void LoadFromJsonFile(JsonFile document)
    {
        _values = document.Values;
        AdServices = [.. (_values.GetTexts("ListOfAdServices") ?? ["DefaultService"]).Select(ServiceName)];
        ReadCooldown(_values["CooldownIntervals"] as Hashtable ?? new() { ["1"] = DefaultCooldown });
        if (_values[nameof(ConditionalLocations)] is ArrayList { Count: > 0 } rules)
            ConditionalLocations = [.. rules.Cast<object?>().Select(static rule => ConditionalRule.FromHashtable(rule as Hashtable))];
    }

    private static string ServiceName(string name)
    {
        if (!name.Equals(OrvelNetworkHubWrapper.OLD_MODULE_KEY, StringComparison.OrdinalIgnoreCase)) return name.ToUpperInvariant();
        Log.Error("Please check ListOfAdServices and change OrvelNetworkHub to CrossPromo inside AdvertisementHelper.json");
        return OrvelNetworkHubWrapper.MODULE_KEY;
    }

    private static int Whole(object? value) => int.TryParse(Convert.ToString(value, CultureInfo.InvariantCulture), NumberStyles.Any, CultureInfo.InvariantCulture, out var number) ? number : 0;

    // Seconds by the number of launches from which they hold.
    private void ReadCooldown(Hashtable intervals)
    {
        var launches = OrvelNetworkService.IsReady ? OrvelNetworkService.UserTelemetry.TotalNbLaunch : 0;
        SecondsBetweenInterstitials = intervals.Cast<DictionaryEntry>().Where(step => Whole(step.Key) <= launches).OrderBy(static step => Whole(step.Key))
            .Select(static step => Whole(step.Value)).LastOrDefault(SecondsBetweenInterstitials);
    }
}
