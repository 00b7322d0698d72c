using System.Linq;
using Orvel.Downloads.Settings;
using Orvel.Platforms;

namespace Orvel.Downloads;

/// <summary>Provides the URLs of content files and the paths of bundles in the content folder.</summary>
public static class AssetLocator
{
    private static readonly string s_platformBundleDirectoryPrefix =
        $"Bundles/{PlatformDirectoryResolver.GetPlatformName(PlatformDirectoryResolver.Current)}";

    public static string RemoteHost => AssetDownloaderConfiguration.Current.RemoteHost;

    /// <summary>Empty while no host is set.</summary>
    public static string GetRemoteUri(string path) => RemoteHost.Length == 0
        ? ""
        : new Uri($"https://{RemoteHost}/{Device.Version}/dev/{string.Join('/', path.Split('/').Select(Uri.EscapeDataString))}").AbsoluteUri;

    public static string GetBundlePath(string path) =>
        path.Contains(s_platformBundleDirectoryPrefix, StringComparison.Ordinal) ? path : $"{s_platformBundleDirectoryPrefix}/{path}";
}
