using Orvel.Advertising;
using Orvel.Analytics;
using Orvel.OrvelNetwork.Data;
using Orvel.OrvelNetwork.Services;
using static Orvel.Advertising.Services.AdRewardInfo;

namespace Orvel.OrvelNetwork.Telemetry;

/// <summary>The events and the running totals of advertisements that are watched for a reward.</summary>
public static class RewardAdsTelemetry
{
    // Of the last button that offered one.
    private static readonly PerEngine<(string EntryPoint, string Details, int Currency)> s_offer = new(static () => ("Unknown", "Unknown", 0));

    public enum eSkipResult
    {
        Unknown = 0,
        Skipped = 1,
        NotSkipped = 2,
        NotSkippable = 3,
    }

    private static OrvelNetworkTracking Record => OrvelNetworkService.UserTelemetry;

    public static void ShowRewardedAdButton(string entryPoint, string entryPointDetails, int currencyValueRewarded) =>
        LogOffer(nameof(ShowRewardedAdButton), (entryPoint, entryPointDetails, currencyValueRewarded));

    public static void TapRewardedAdButton(string entryPoint, string entryPointDetails, int currencyValueRewarded)
    {
        LogOffer(nameof(TapRewardedAdButton), (entryPoint, entryPointDetails, currencyValueRewarded));
        Tell("AD_REWARDED_TOTAL_TAPS", ++Record.TotalRewardedAdButtonTaps);
    }

    public static void TapRewardedAdCTA(string entryPoint, string entryPointDetails, int currencyValueRewarded) =>
        LogOffer(nameof(TapRewardedAdCTA), (entryPoint, entryPointDetails, currencyValueRewarded));

    public static void CacheRewardedAd(string adResult, string adType) => OrvelTelemetry.LogEvent(nameof(CacheRewardedAd), new() { ["result"] = adResult, ["type"] = adType });

    /// <summary>The duration is in seconds.</summary>
    public static void CloseRewardedAd(RewardResult rewardResult, double duration, bool isSkippable)
    {
        var skip = rewardResult == RewardResult.RewardFailed ? eSkipResult.Skipped
            : rewardResult == RewardResult.RewardSucces && !isSkippable ? eSkipResult.NotSkippable : eSkipResult.NotSkipped;
        OrvelTelemetry.LogEvent(nameof(CloseRewardedAd), new(OfferParameters())
        {
            ["skippable_result"] = skip.ToString(),
            ["total_duration"] = OrvelTelemetry.TextOf(Math.Truncate(duration)),
            ["exit_reason"] = "ReturnGame",
        });
    }

    public static void UpdateTotalRewardedAdsCached() => Tell("AD_REWARDED_TOTAL_CACHE", ++Record.TotalRewardedAdsCached);

    public static void UpdateTotalRewardedAdsViewed() => Tell("AD_REWARDED_TOTAL_VIEWS", ++Record.TotalRewardedAdsViewed);

    public static void UpdateTotalCurrencyFromRewardedAds(int currencyValue) => Tell("AD_REWARDED_TOTAL_CURRENCY", Record.TotalCurrencyFromRewardedAds += currencyValue);

    public static void UpdateRewardedAdsEligibility(bool eligible) => Tell("AD_REWARDED_ELIGIBLE", Record.RewardedAdsEligible = eligible);

    private static void LogOffer(string eventName, (string, string, int) offer)
    {
        s_offer.Value = offer;
        OrvelTelemetry.LogEvent(eventName, OfferParameters());
    }

    private static Dictionary<string, string?> OfferParameters() => new()
    {
        ["entry_point"] = s_offer.Value.EntryPoint,
        ["entry_point_details"] = s_offer.Value.Details,
        ["currency_given_qty"] = OrvelTelemetry.TextOf(s_offer.Value.Currency),
        ["type"] = nameof(AdWrapper.eSDKType.ThirdParty),
    };

    private static void Tell(string property, object value)
    {
        OrvelNetworkUser.SetUserProperty(property, value);
        OrvelNetworkService.User?.SaveTelemetry();
    }
}
