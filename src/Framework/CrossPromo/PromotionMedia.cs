using Orvel.OrvelNetwork.Configurations;
using Orvel.OrvelNetwork.Services;
using Orvel.OrvelNetwork.Utilities;

namespace Orvel.CrossPromo;

/// <summary>The pictures of button and drawer, from the cache that they share with the hub.</summary>
internal static class PromotionMedia
{
    private const float StandardDpi = 132f;

    public static float ScreenScale => Screen.Dpi > 0f ? MathF.Floor(Screen.Dpi / StandardDpi) : 1f;

    /// <summary>The addresses of all options of the icons, and then of those frames that are named.</summary>
    public static List<string> UrisOf(IEnumerable<ConfigURIs?> icons, params ReadOnlySpan<string?> frames)
    {
        List<string> uris = [];
        foreach (var options in icons) UriExtensions.BuildAssetUri(options, uris);
        foreach (var frame in frames)
            if (!string.IsNullOrEmpty(frame)) uris.Add(UriExtensions.BuildAssetUri(frame));
        return uris;
    }

    /// <summary>Without a content network the files have no address, and are passed over.</summary>
    public static void Download(IReadOnlyList<string> uris, Action? ended = null)
    {
        foreach (var uri in uris)
            if (HubMedia.CanDownload(uri)) HubMedia.Provider?.Download(uri, ended);
    }

    /// <summary>Tells the cache that these are all the files that the caller needs. It prunes when hub, button and drawer have all told theirs.</summary>
    public static void Keep(IReadOnlyList<string> uris) => HubMedia.Provider?.QueueCachedAssetsCleanup(OrvelNetworkService.Uri, uris);

    public static bool IsAvailable(string? assetName) => !string.IsNullOrEmpty(assetName) && HubMedia.Provider?.IsAssetAvailable(UriExtensions.BuildAssetUri(assetName)) == true;

    /// <summary>A new texture, which is the caller's; null when the file hasn't come or is no picture.</summary>
    public static Texture2D? GetTexture(string? assetName) =>
        IsAvailable(assetName) ? HubMedia.UnlessBroken(HubMedia.Provider!.GetTextureForUri(UriExtensions.BuildAssetUri(assetName))) : null;
}
