using Orvel.Patterns.Singleton;

namespace Orvel.Networking;

/// <summary>Knows whether the internet can be reached, and tells when that changes.</summary>
public sealed partial class OrvelInternetReachability : SingletonComponent<OrvelInternetReachability>
{
    public const string InternetReachabilityFailRateKey = "OrvelInternetReachability:FailRate";
    public const string InternetReachabilityEditorStatusKey = "OrvelInternetReachability:NetworkStatus";

    // What the system reported last.
    private static readonly PerEngine<bool> s_isReachable = new(() => true);

    /// <summary>Raised with the new answer of the system.</summary>
    public event Action<bool>? ReachabilityChanged;

    /// <summary>For trying out bad connections: the share of answers that are no, 0 to 1.</summary>
    public static float FailRate
    {
        get => Preferences.GetFloat(InternetReachabilityFailRateKey);
        set => Preferences.SetFloat(InternetReachabilityFailRateKey, value);
    }

    /// <summary>What the computer is connected to; setting it makes the app believe so from now on.</summary>
    public NetworkReach NetworkReachability
    {
        get => (NetworkReach)Preferences.GetInt(InternetReachabilityEditorStatusKey, (int)Device.Platform.Network);
        set
        {
            Preferences.SetInt(InternetReachabilityEditorStatusKey, (int)value);
            InternetIsReachableCallback(IsConnected(value) ? "true" : "false");
        }
    }

    public bool IsInternetReachable => (s_isReachable.Value || IsConnected(NetworkReachability)) && !IsMadeToFail(FailRate);

    /// <summary>The system calls it by name, with "true" or "false".</summary>
    public void InternetIsReachableCallback(string message)
    {
        var isReachable = message == "true";
        if (isReachable == s_isReachable.Value) return;
        s_isReachable.Value = isReachable;
        Guard.Raise(ReachabilityChanged, isReachable);
    }

    public override void Clear()
    {
        base.Clear();
        StopAllRoutines();
        ReachabilityChanged = null;
    }

    protected override void Initialize()
    {
        base.Initialize();
        s_isReachable.Value = false;
        Plugins.Call("com.orvel.networking.NetworkReachability", "InitializeReachabilityWrapper", Name);
    }

    private static bool IsConnected(NetworkReach reach) => reach is NetworkReach.Mobile or NetworkReach.Local;

    // The game's own generator stays untouched, so that races run the same.
    private static bool IsMadeToFail(float rate) => rate > 0f && Randoms.Effects.Value <= rate;
}
