namespace Orvel.OrvelNetwork.Utilities;

/// <summary>What the network asks of the platform.</summary>
public static class OrvelNetworkNativeUtilities
{
    public const string JavaClassName = "com.orvel.OrvelNetwork.OrvelNetworkNativeUtilities";

    public static string GetAndroidDeviceArchitecture() => Plugins.Call<string>(JavaClassName, "GetDeviceArchitecture") ?? "";

    public static float GetDeviceVolume() => Plugins.Call<float>(JavaClassName, "GetDeviceVolume");

    public static void OpenGoogleStore(string? url) => Open("OpenGoogleStoreWithURL", url);

    public static void OpenAmazonStore(string? url) => Open("OpenAmazonStoreWithURL", url);

    /// <summary>A page in the browser is the user's to close.</summary>
    public static void CloseStore()
    {
    }

    private static void Open(string method, string? url)
    {
        if (!string.IsNullOrEmpty(url)) Plugins.Call<bool>(JavaClassName, method, url);
    }
}
