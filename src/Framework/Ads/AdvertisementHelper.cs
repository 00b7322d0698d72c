namespace Orvel.Advertising.Helpers;

/// <summary>Stands between the screens and those who show advertisements. There are none, so each request fails within its call.</summary>
public static class AdvertisementHelper
{
    private static readonly PerEngine<State> s_state = new(() => new State());

    /// <summary>A preload has ended: whether it succeeded, and for which location.</summary>
    public static event Action<bool, string>? OnPreloadResult
    {
        add => s_state.Value.PreloadResult = s_state.Value.PreloadResult - value + value;
        remove => s_state.Value.PreloadResult -= value;
    }

    /// <summary>A request to show has ended without an advertisement.</summary>
    public static event Action? OnAdFailure
    {
        add => s_state.Value.AdFailure = s_state.Value.AdFailure - value + value;
        remove => s_state.Value.AdFailure -= value;
    }

    /// <summary>A request to show is over, however it went.</summary>
    public static event Action? OnAdResult
    {
        add => s_state.Value.AdResult = s_state.Value.AdResult - value + value;
        remove => s_state.Value.AdResult -= value;
    }

    /// <summary>The player's switch for promotions.</summary>
    public static bool AreAdvertisementsEnabled
    {
        get => s_state.Value.AreEnabled;
        set => s_state.Value.AreEnabled = value;
    }

    /// <summary>The location of the request to show that is being worked on; else empty.</summary>
    public static string LocationBeingShown => s_state.Value.LocationBeingShown;

    public static bool IsAttemptingToShowAd => LocationBeingShown.Length > 0;

    /// <summary>Whether the settings offer a switch for promotions.</summary>
    public static bool CanToggleAdvertisement() => false;

    public static void PreloadAdvertisement(string location) => s_state.Value.PreloadResult?.Invoke(false, location);

    public static void ShowAdvertisement(string location)
    {
        var state = s_state.Value;
        state.LocationBeingShown = location;
        Guard.Raise(state.AdFailure);
        state.LocationBeingShown = "";
        Guard.Raise(state.AdResult);
    }

    private sealed class State
    {
        public bool AreEnabled = true;
        public string LocationBeingShown = "";
        public Action<bool, string>? PreloadResult;
        public Action? AdFailure;
        public Action? AdResult;
    }
}
