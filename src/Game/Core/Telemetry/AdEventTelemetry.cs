using System.Globalization;
using Orvel.Advertising.Helpers;
using Orvel.Advertising.Services;
using Orvel.Analytics;

namespace Orvel.Racing.Core;

/// <summary>Reports the start and the end of each advertisement.</summary>
public static class AdEventTelemetry
{
    private static readonly PerEngine<DateTime> s_startTime = new(static () => default);

    /// <summary>May be called again, which takes in the services that have come since.</summary>
    public static void Init()
    {
        AdvertisementStatusHandler.RegisterOnce(OnAdStatusReceived);
        AdvertisementHelper.OnAdSuccess += OnAdSuccess;
    }

    private static void OnAdStatusReceived(AdStatusListener listener)
    {
        if (listener.Status != AdvertisementServiceStatus.AdDisplayed) return;
        s_startTime.Value = Device.Platform.UtcNow;
        OrvelTelemetry.LogEvent("StartAd", Describe());
    }

    private static void OnAdSuccess() => OrvelTelemetry.LogEvent("CompleteAd", new(Describe())
    {
        ["reward"] = "NONE",
        ["duration"] = (Device.Platform.UtcNow - s_startTime.Value).TotalSeconds.ToString(CultureInfo.InvariantCulture),
    });

    private static Dictionary<string, string?> Describe() => new()
    {
        ["ad_type"] = AdvertisementHelper.CurrentAdType.ToString(),
        ["provider"] = AdvertisementHelper.CurrentProcessingAdService?.ServiceName,
        ["location_name"] = AdvertisementHelper.LocationBeingShown,
    };
}
