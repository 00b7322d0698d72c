using System.IO;
using Orvel.Core;
using Orvel.Platforms;
using Orvel.Platforms.Applications;

namespace Orvel.Videos.Assets;

/// <summary>A video whose clip lies in a bundle.</summary>
public sealed partial class AssetBundleVideoResource : VideoResource, IDisposable
{
    private const string PlatformToken = "${Application.platform}";

    /// <summary>
    /// Path of the bundle, relative to the folder with the player's data or to that with the built-in content. Can contain a placeholder for the
    /// platform.
    /// </summary>
    [Copied] public string _assetBundlePath = "";

    /// <summary>The clip's key in the bundle.</summary>
    [Copied] public string _assetKey = "";

    private AssetBundle? _assetBundle;
    private VideoClip? _videoClip;

    public override VideoClip? GetVideoClip()
    {
        if (!_assetBundle.Exists() && _assetBundlePath.Length > 0)
            _assetBundle = GetLoadedAssetBundle(Path.GetFileName(_assetBundlePath)) ?? Open(GetAssetBundlePath(_assetBundlePath));
        return _videoClip ??= _assetBundle?.Load<VideoClip>(_assetKey);
    }

    public void Unload() => _videoClip = null;

    public void Dispose()
    {
        Unload();
        if (_assetBundle.Exists()) GameEngine.Current.Bundles.Close(_assetBundle, true);
        _assetBundle = null;
    }

    /// <summary>Returns the path of the bundle in the player's data, or else of the built-in one. Null if neither exists.</summary>
    public static string? GetAssetBundlePath(string relativePath)
    {
        ArgumentNullException.ThrowIfNull(relativePath);
        var path = relativePath.Replace(PlatformToken, PlatformDirectoryResolver.GetPlatformName(PlatformDirectoryResolver.Current));
        var fetched = Path.Combine(Device.PersistentFolder, path);
        var shipped = Path.Combine(Device.BuiltInFolder, path);
        return File.Exists(fetched) ? fetched : FileExistsInStreamingAssets(shipped) ? shipped : null;
    }

    public static bool FileExistsInStreamingAssets(string uri)
    {
        ArgumentNullException.ThrowIfNull(uri);
        return CoreServices.Get<IApplicationService>()?.StreamingAssets.FileExists(uri) ?? false;
    }

    public static AssetBundle? GetLoadedAssetBundle(string name)
    {
        ArgumentNullException.ThrowIfNull(name);
        foreach (var bundle in GameEngine.Current.Bundles.Opened)
            if (string.Equals(bundle.Name, name, StringComparison.OrdinalIgnoreCase)) return bundle;
        return null;
    }

    private static AssetBundle? Open(string? file)
    {
        if (file is null) return null;
        var request = GameEngine.Current.Bundles.Open(file);
        request.FinishNow();
        return request.Asset;
    }
}
