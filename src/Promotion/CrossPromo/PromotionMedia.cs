using System.Linq;
using Orvel.Core;
using Orvel.Downloads.Requests;
using Orvel.OrvelNetwork.Configurations;
using Orvel.OrvelNetwork.CrossPromotion;
using Orvel.OrvelNetwork.Services;
using Orvel.OrvelNetwork.Utilities;
using static Orvel.OrvelNetwork.Configurations.OrvelNetworkCreativesConfiguration;

namespace Orvel.CrossPromo;

/// <summary>
/// The pictures of hub, button and drawer, from the cache that they share. Names come from documents and files from a
/// server, so either may be useless.
/// </summary>
internal static class PromotionMedia
{
    private const float StandardDpi = 132f;

    public static ContentProvider? Provider => CoreServices.Get<ICrossPromotionService>()?.MediaProvider;

    public static float ScreenScale => Screen.Dpi > 0f ? MathF.Floor(Screen.Dpi / StandardDpi) : 1f;

    /// <summary>
    /// As the cache spells it, with "%20" for a blank. Empty for what is no web address, so also while the content network has none.
    /// </summary>
    public static string Canonical(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https" ? uri.AbsoluteUri : "";

    /// <summary>Empty when it has none.</summary>
    public static string AddressOf(string? assetName) => string.IsNullOrEmpty(assetName) ? "" : Canonical(UriExtensions.BuildAssetUri(assetName));

    /// <summary>The addresses of all options of the creatives, and then of those frames that are named.</summary>
    public static List<string> UrisOf(IEnumerable<ConfigURIs?> creatives, params ReadOnlySpan<string?> frames)
    {
        List<string> uris = [];
        foreach (var options in creatives) UriExtensions.BuildAssetUri(options, uris);
        foreach (var frame in frames)
            if (!string.IsNullOrEmpty(frame)) uris.Add(UriExtensions.BuildAssetUri(frame));
        return uris;
    }

    /// <summary>Passes over what is no web address.</summary>
    public static void Download(IReadOnlyList<string> uris, Action? ended = null)
    {
        foreach (var uri in uris.Select(Canonical).Where(static uri => uri.Length > 0)) Provider?.Download(uri, ended);
    }

    /// <summary>
    /// Tells the cache that these are all the files that the caller needs. It prunes when hub, button and drawer have all told theirs.
    /// </summary>
    public static void Keep(IReadOnlyList<string> uris) => Provider?.QueueCachedAssetsCleanup(OrvelNetworkService.Uri, uris);

    public static bool IsAvailable(string? assetName) => Provider?.IsAssetAvailable(AddressOf(assetName)) == true;

    /// <summary>A new texture, which is the caller's; null when the file hasn't come or is no picture.</summary>
    public static Texture2D? GetTexture(string? assetName) =>
        AddressOf(assetName) is { Length: > 0 } address ? UnlessBroken(Provider?.GetTextureForUri(address)) : null;

    /// <summary>Draws one of an app's icons, as <see cref="GetTexture"/> answers it.</summary>
    public static Texture2D? DrawIcon(AppMetadata app) => GetTexture(AppMetadata.SetWeightSelectedURI(app.IconURIInfo));

    /// <summary>The cache answers a file that is no picture with a single pixel.</summary>
    public static Texture2D? UnlessBroken(Texture2D? texture)
    {
        if (texture is not { Width: 1, Height: 1 }) return texture;
        texture.Destroy();
        return null;
    }
}
