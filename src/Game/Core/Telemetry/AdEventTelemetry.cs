using System.Globalization;
using Orvel.Advertising.Helpers;
using Orvel.Advertising.Services;

namespace Orvel.Racing.Core;

/// <summary>Reports the start and the end of each advertisement.</summary>
public static class AdEventTelemetry
{
    private static readonly PerEngine<DateTime> s_startTime = new(static () => default);

    private static string AdType => AdvertisementHelper.CurrentAdType.ToString();

    private static string? Provider => AdvertisementHelper.CurrentProcessingAdService?.ServiceName;

    /// <summary>May be called again. Services that come later, with the internet, are taken in when they are ready.</summary>
    public static void Init()
    {
        AdvertisementStatusHandler.RegisterOnce(OnAdStatusReceived);
        AdvertisementHelper.AdvertisementsReady += Init;
        AdvertisementHelper.OnAdSuccess += OnAdSuccess;
    }

    private static void OnAdStatusReceived(AdStatusListener listener)
    {
        if (listener.Status != AdvertisementServiceStatus.AdDisplayed) return;
        s_startTime.Value = Device.Platform.UtcNow;
        Telemetry.StartAd(AdType, Provider, AdvertisementHelper.LocationBeingShown);
    }

    private static void OnAdSuccess()
    {
        var seconds = (Device.Platform.UtcNow - s_startTime.Value).TotalSeconds.ToString(CultureInfo.InvariantCulture);
        Telemetry.CompleteAd(AdType, Provider, "NONE", seconds, AdvertisementHelper.LocationBeingShown);
    }
}
