using System.Linq;
using Orvel.Advertising.Helpers;

namespace Orvel.Advertising.Services;

/// <summary>Speaks to the listeners of all services that are registered now.</summary>
public static class AdvertisementStatusHandler
{
    /// <summary>A callback that is added twice is called twice.</summary>
    public static void RegisterAdvertisementCallbacks(Action<AdStatusListener> callback)
    {
        foreach (var service in AdvertisementHelper.RegisteredServices) service.Listener.AdStatusReceived += callback;
    }

    public static void UnRegisterAdvertisementCallbacks(Action<AdStatusListener> callback)
    {
        foreach (var service in AdvertisementHelper.RegisteredServices) service.Listener.AdStatusReceived -= callback;
    }

    /// <summary>For those who register whenever the services have become ready.</summary>
    public static void RegisterOnce(Action<AdStatusListener> callback)
    {
        UnRegisterAdvertisementCallbacks(callback);
        RegisterAdvertisementCallbacks(callback);
    }

    public static void StopAdvertisementTimerForAllServices()
    {
        foreach (var service in AdvertisementHelper.RegisteredServices) service.Listener.StopAdvertisementTimer();
    }

    /// <summary>By one of those services; by any when none is named.</summary>
    public static bool DidShowAdAtLocation(string location, IReadOnlyList<string>? servicesToCheck) =>
        AdvertisementHelper.RegisteredServices.Any(service =>
        (servicesToCheck is null or [] || servicesToCheck.Contains(service.ServiceName)) && CheckIfLocationWasServed(location, service));

    public static bool CheckIfLocationWasServed(string location, AdService service) => service.Listener.AdInfo.LocationsServed.Contains(location);
}
