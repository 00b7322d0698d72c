using Orvel.Networking;

namespace Orvel.Downloads.Utilities;

public static class Reachability
{
    public static bool IsInternetReachable => GetIsInternetReachable();

    public static bool GetIsInternetReachable() => OrvelInternetReachability.Instance.IsInternetReachable;
}
