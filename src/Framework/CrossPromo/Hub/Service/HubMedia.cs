using Orvel.Core;
using Orvel.Downloads.Requests;
using Orvel.OrvelNetwork.CrossPromotion;
using Orvel.OrvelNetwork.Utilities;
using static Orvel.OrvelNetwork.Configurations.OrvelNetworkCreativesConfiguration;

namespace Orvel.CrossPromo;

/// <summary>The way to the promotion's pictures. Addresses come from documents and files from a server, so either may be useless.</summary>
internal static class HubMedia
{
    public static ContentProvider? Provider => CoreServices.Get<ICrossPromotionService>()?.MediaProvider;

    /// <summary>False also while the content network has no address.</summary>
    public static bool CanDownload(string address) => Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https";

    /// <summary>Draws one of an app's icons. The texture is the caller's; null when its file is missing or broken.</summary>
    public static Texture2D? DrawIcon(AppMetadata app) =>
        AppMetadata.SetWeightSelectedURI(app.IconURIInfo) is { } name && UriExtensions.BuildAssetUri(name) is { Length: > 0 } address ? UnlessBroken(Provider?.GetTextureForUri(address)) : null;

    /// <summary>The cache answers a file that is no picture with a single pixel.</summary>
    public static Texture2D? UnlessBroken(Texture2D? texture)
    {
        if (texture is not { Width: 1, Height: 1 }) return texture;
        texture.Destroy();
        return null;
    }
}
