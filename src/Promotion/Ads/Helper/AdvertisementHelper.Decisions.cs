using System.Collections;
using System.Linq;
using Orvel.AgeGates;
using Orvel.Configurations;
using WarningAction = Orvel.Advertising.Configurations.AdvertisementAdConfig.eWarningViewAction;

namespace Orvel.Advertising.Helpers;

// The count of attempts at each location, and what the warning screens and the settings ask.
public static partial class AdvertisementHelper
{
    public const string DISABLED_COUNTRIES_ACTION = "DisabledMixedAudienceAgeGate";
    public const string ENABLED_COUNTRIES_ACTION = "EnabledMixedAudienceAgeGate";
    public const string COUNTRIES = "Countries";

    private const string CountedLocationsKey = "ADVERTISEMENT_LOCATIONS";
    private const char LocationSeparator = '|';

    // Also those of earlier launches, whose counts a new country must end too.
    private static string[] CountedLocations => Saves.Load(CountedLocationsKey, "").Split(LocationSeparator, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Counts one at the location being shown, and answers the count; 0 without such a location.</summary>
    public static int IncreaseAttempt()
    {
        if (LocationBeingShown is not { Length: > 0 } location) return 0;
        LoadAttempt(location);
        Now.LocationAttemptCount[location]++;
        SaveAttempt(location);
        return AttemptsAt(location);
    }

    public static void LoadAttempt(string location) => Now.LocationAttemptCount[location] = Saves.Load(location, AttemptsAt(location));

    public static void SaveAttempt(string location)
    {
        Saves.Save(location, AttemptsAt(location));
        if (!CountedLocations.Contains(location)) Saves.Save(CountedLocationsKey, string.Join(LocationSeparator, [.. CountedLocations, location]));
    }

    public static void ResetAttemptCount()
    {
        foreach (var key in (string[])[.. CountedLocations, CountedLocationsKey]) Saves.Remove(key);
        Now.LocationAttemptCount.Clear();
    }

    /// <summary>Asking counts as an attempt.</summary>
    public static bool ShouldShowAdvertisementWarning()
    {
        var count = IncreaseAttempt();
        var frequency = Configuration.AdvertisementWarningFrequency;
        return Configuration.AdvertisementWarningEnabled &&
            (Configuration.AdvertisementWarningShowOnce ? count == 1 : frequency > 0 && count % frequency == 0);
    }

    /// <summary>Whether the settings offer the parent's switch.</summary>
    public static bool CanToggleAdvertisement() =>
        HasAdServicesInRegistry() && !IsUsing3rdPartySDK() &&
            (GetChallengeType() != AgeGateChallengeType.Age || !IsUnderage()) && Configuration.CanToggleAdvertisement;

    public static bool IsUsing3rdPartySDK() => RegisteredServices.Any(static service => service.Advertisement.IsAdsSDK());

    public static bool IsUsingAdsSDKs(bool includeEnabled = false) => IsUsing3rdPartySDK();

    public static WarningAction GetWarningViewAction() => Configuration.WarningViewAction;

    public static bool ShouldShowMessageBox() => GetWarningViewAction() == WarningAction.MESSAGE_BOX;

    public static bool ShouldShowAgeGateAfterMessageBox() => GetWarningViewAction() == WarningAction.MESSAGE_BOX_AGE_GATE;

    public static bool ShouldShowMessageBoxAfterAgeGate() => GetWarningViewAction() == WarningAction.AGE_GATE_MESSAGE_BOX;

    public static AgeGateChallengeType GetChallengeType() => Configuration.ChallengeType;

    /// <summary>The action that opens the gate.</summary>
    public static string GetFlowAction() =>
        GetChallengeType() == AgeGateChallengeType.CustomMixedAudienceGate ? "GO_TO_MIXED_AUDIENCE_AGE_GATE" : "GO_TO_AGE_GATE";

    public static bool FullScreenCloseButtonEnabled() => AgeGateInitializer.Configuration?.FullScreenCloseButtonEnabled ?? true;

    public static bool ShouldExitOnAgeGateFailure() => Configuration.ExitOnAdvertisementAgeGateFail;

    public static bool ShouldRemoveAdvertisementOnAgeGateFail() => Configuration.RemoveAdvertisementOnAgeGateFail;

    public static int AdulthoodAge() => Configuration.AdulthoodAge;

    /// <summary>Seconds.</summary>
    public static int IntroAdvertisementTimeOutTime() => Configuration.IntroAdvertisementTimeOutTime;

    public static bool IsAdvertisementMixedAudienceGateEnabledByCountry() =>
        CountriesFilteredByAction(ENABLED_COUNTRIES_ACTION) is { Count: > 0 } enabled
        ? enabled.Contains(DataServerClient.ClientCountryCode)
        : !CountriesFilteredByAction(DISABLED_COUNTRIES_ACTION).Contains(DataServerClient.ClientCountryCode);

    public static IReadOnlyList<string> CountriesFilteredByAction(string action) =>
        (Configuration.FilterActions[action] as Hashtable)?.GetTexts(COUNTRIES) ?? [];

    /// <summary>Whoever hasn't told his year of birth counts as a newborn.</summary>
    public static bool IsUnderage() => Device.LocalNow.Year - Saves.Load(BirthYearKey, Device.LocalNow.Year) < AdulthoodAge();

    public static void UpdateUnderageStatus() => Saves.Save(UnderageKey, IsUnderage() ? 1 : 0);

    public static bool IsUnknownCountryCode(string? countryCode) => DataServerClientLocale.IsUnknownCountryCode(countryCode);

    /// <summary>What the count will be when something is shown there.</summary>
    private static int NextAttemptAt(string location) => Saves.Load(location, AttemptsAt(location)) + 1;

    private static int AttemptsAt(string location) => Now.LocationAttemptCount.GetValueOrDefault(location);

    private sealed partial class State
    {
        public readonly Dictionary<string, int> LocationAttemptCount = [];
    }
}
