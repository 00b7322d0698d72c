using Orvel.Advertising.Services;

namespace Orvel.Advertising.Helpers;

// Each event holds a listener once, however often it is added.
public static partial class AdvertisementHelper
{
    /// <summary>A request to show has ended with an advertisement; the helper still tells which.</summary>
    public static event Action? OnAdSuccess { add => AddOnce(ref Now.AdSuccess, value); remove => Now.AdSuccess -= value; }

    /// <summary>A request to show has ended without one.</summary>
    public static event Action? OnAdFailure { add => AddOnce(ref Now.AdFailure, value); remove => Now.AdFailure -= value; }

    /// <summary>A request to show is over, however it went.</summary>
    public static event Action? OnAdResult { add => AddOnce(ref Now.AdResult, value); remove => Now.AdResult -= value; }

    /// <summary>Every service that is configured and registered has started.</summary>
    public static event Action? AdvertisementsReady
    {
        add => AddOnce(ref Now.AdvertisementsReady, value);
        remove => Now.AdvertisementsReady -= value;
    }

    /// <summary>The helper's configuration has arrived.</summary>
    public static event Action? OnServerResponseReceivedCallback
    {
        add => AddOnce(ref Now.ServerResponseReceived, value);
        remove => Now.ServerResponseReceived -= value;
    }

    /// <summary>A preload has ended: whether it succeeded, and for which location. The next request has begun by then.</summary>
    public static event Action<bool, string>? OnPreloadResult { add => AddOnce(ref Now.PreloadResult, value); remove => Now.PreloadResult -= value; }

    /// <summary>As <see cref="OnPreloadResult"/>, after each service that was tried for a reward.</summary>
    public static event Action<bool, string>? OnRewardPreloadResult
    {
        add => AddOnce(ref Now.RewardPreloadResult, value);
        remove => Now.RewardPreloadResult -= value;
    }

    public static event Action<AdRewardInfo.RewardResult, AdRewardInfo?>? OnAdRewardResult
    {
        add => AddOnce(ref Now.AdRewardResult, value);
        remove => Now.AdRewardResult -= value;
    }

    private static void AddOnce<T>(ref T? listeners, T? listener) where T : Delegate =>
        listeners = (T?)Delegate.Combine(Delegate.Remove(listeners, listener), listener);

    private sealed partial class State
    {
        public Action? AdSuccess, AdFailure, AdResult, AdvertisementsReady, ServerResponseReceived;
        public Action<bool, string>? PreloadResult, RewardPreloadResult;
        public Action<AdRewardInfo.RewardResult, AdRewardInfo?>? AdRewardResult;
    }
}
