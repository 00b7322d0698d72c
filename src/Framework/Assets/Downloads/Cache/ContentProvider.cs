using System.Globalization;
using System.IO;
using System.Linq;
using Orvel.Analytics;
using Orvel.Debugging;

namespace Orvel.Downloads.Requests;

/// <summary>
/// Keeps remote pictures and films as files, for as long as somebody refers to them. Stops writing for the run once the disk is nearly full.
/// </summary>
public sealed class ContentProvider
{
    private const string Tag = nameof(ContentProvider);
    private const long ReserveBytes = 1_000_000;
    private const int LargestPictureSide = 4096;

    // Local paths by the canonical text of their addresses.
    private readonly Dictionary<string, string> _uriRequest = [];
    private readonly HashSet<string> _cachedAssets = [];
    private int _cleanupRequestsCount;
    private int _cleanupRequestsRequired;
    private bool _canSaveToDevice = true;

    public event Action<CachedDownloadRequest>? DownloadCompleted;

    public event Action<CachedDownloadRequest>? DownloadFailed;

    /// <summary>How many addresses were fetched or found in this run.</summary>
    public int TextureCount => _uriRequest.Count;

    /// <summary>How many downloads haven't ended yet.</summary>
    public int PendingCount { get; private set; }

    /// <summary>A new texture, which is the caller's. It is one clear pixel when the file is missing, no picture, or too large a one.</summary>
    public static Texture2D LoadTexture(string filePath)
    {
        ArgumentNullException.ThrowIfNull(filePath);
        var texture = new Texture2D(1, 1);
        if (File.Exists(filePath)) FileWork.Try(Tag, () => texture.Read(File.ReadAllBytes(filePath), LargestPictureSide));
        return texture;
    }

    /// <summary>Brings a file into the cache. When it is there already, all is over before this returns.</summary>
    /// <param name="uri">An absolute address.</param>
    /// <param name="callback">Hears of the end, good or bad; not of a file that there was no room for.</param>
    /// <param name="cleanupCacheRequestInfo">Registers the address as one to keep.</param>
    public void Download(string uri, Action? callback = null, CleanupCacheRequestInfo? cleanupCacheRequestInfo = null)
    {
        ArgumentNullException.ThrowIfNull(uri);
        if (cleanupCacheRequestInfo is not null)
        {
            cleanupCacheRequestInfo.Uri = uri;
            QueueCachedAssetsCleanup(cleanupCacheRequestInfo);
        }

        var request = new CachedDownloadRequest(uri);
        request.Completed += ended => OnCompleted(ended, callback);
        request.Failed += ended => OnFailed(ended, callback);
        PendingCount++;
        request.Send();
    }

    /// <summary>A new texture of a file that was downloaded in this run, or null.</summary>
    public Texture2D? GetTextureForUri(string uri)
    {
        ArgumentException.ThrowIfNullOrEmpty(uri);
        return _uriRequest.TryGetValue(uri, out var path) ? LoadTexture(path) : null;
    }

    /// <summary>As <see cref="GetTextureForUri"/>, for an address that a server may have left empty.</summary>
    public Texture2D? GetTextureForRemoteUri(string? assetUri)
    {
        if (string.IsNullOrEmpty(assetUri)) return null;
        var texture = GetTextureForUri(assetUri);
        if (texture is null) Vudiror.LogWarning(Tag, assetUri);
        return texture;
    }

    /// <summary>Empty for an address that wasn't downloaded in this run.</summary>
    public string LocalPath(string assetUri) => _uriRequest.GetValueOrDefault(assetUri, "");

    public bool IsAssetAvailable(string assetUri) => File.Exists(LocalPath(assetUri));

    /// <summary>Puts the first pruning off by one registration.</summary>
    public void RequiresCachedAssetCleanup() => _cleanupRequestsRequired++;

    /// <summary>Registers a file to keep. From the last awaited registration on, each one deletes the other files of its folder.</summary>
    public void QueueCachedAssetsCleanup(CleanupCacheRequestInfo cleanupCacheRequestInfo)
    {
        ArgumentNullException.ThrowIfNull(cleanupCacheRequestInfo);
        QueueCachedAssetsCleanup(cleanupCacheRequestInfo.BaseUri, [cleanupCacheRequestInfo.Uri]);
    }

    /// <summary>Registers many files as one registration. One by one, the first would delete the others.</summary>
    public void QueueCachedAssetsCleanup(string baseUri, IEnumerable<string?> uris)
    {
        _cachedAssets.UnionWith(uris.Select(FileOf).OfType<string>());
        if (++_cleanupRequestsCount >= _cleanupRequestsRequired) Prune(baseUri);
    }

    private static string? FileOf(string? uri) =>
        Uri.TryCreate(uri, UriKind.Absolute, out var remote) ? CachedDownloadRequest.FileOf(remote, CachedDownloadRequest.DefaultCachePath) : null;

    private static void Save(CachedDownloadRequest request)
    {
        if (request.DownloadedBytes is not { Length: > 0 } body) return;
        if (FileWork.Try(Tag, () => SafeFile.Write(request.LocalPath!, body))) Vudiror.LogFormat(Tag, "Saved {0}", request.RemoteUri);
    }

    private void Prune(string baseUri)
    {
        // A base that ends with a slash names the folder itself.
        var folder = Path.GetDirectoryName(FileOf(baseUri.EndsWith('/') ? baseUri + "_" : baseUri));
        if (!Directory.Exists(folder) || folder == Path.GetFullPath(CachedDownloadRequest.DefaultCachePath)) return;
        foreach (var file in Directory.GetFiles(folder).Where(file => !_cachedAssets.Contains(file))) FileWork.Try(Tag, () => File.Delete(file));
    }

    private void OnCompleted(CachedDownloadRequest request, Action? callback)
    {
        PendingCount--;
        _uriRequest[request.RemoteUri.AbsoluteUri] = request.LocalPath!;
        if (HasRoom(request))
        {
            Save(request);
            Guard.Raise(callback);
        }

        Guard.Raise(DownloadCompleted, request);
    }

    private void OnFailed(CachedDownloadRequest request, Action? callback)
    {
        PendingCount--;
        HasRoom(request);
        Guard.Raise(callback);
        OrvelTelemetry.LogDebug("OrvelNetworkHubImageDownloadFailed", new()
        {
            ["Error"] = request.Error,
            ["ErrorCode"] = request.ResponseCode.ToString(CultureInfo.InvariantCulture),
            ["Filename"] = request.RemoteUri.AbsoluteUri,
        });
        Guard.Raise(DownloadFailed, request);
    }

    private bool HasRoom(CachedDownloadRequest request)
    {
        if (!_canSaveToDevice || FileWork.FreeSpace > ReserveBytes) return _canSaveToDevice;
        OrvelTelemetry.LogDebug("OrvelNetworkHubImageDiskWriteFail", new() { ["Error"] = "DiskFull", ["Filename"] = request.RemoteUri.AbsoluteUri });
        return _canSaveToDevice = false;
    }

    /// <summary>An address that is still referred to.</summary>
    /// <param name="baseUri">Its path names a file of the folder to prune, such as "/prod/{0}". The cache's own folder is never pruned.</param>
    public sealed class CleanupCacheRequestInfo(string baseUri)
    {
        public string? Uri;

        public string BaseUri { get; } = baseUri;
    }
}
