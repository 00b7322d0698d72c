using System.IO;
using Orvel.Utilities;

namespace Orvel.Downloads.Requests;

/// <summary>Fetches one remote file, unless the cache has it, and measures the transfer. It is sent once, and ends with one of its events.</summary>
public sealed class CachedDownloadRequest
{
    /// <summary>Milliseconds; a faster download counts as this long.</summary>
    public const double MinDownloadTime = 1d;

    /// <summary>Bytes; a body is held in memory until it is whole.</summary>
    public const int LargestFile = 64 << 20;

    private readonly DurationTracker _downloadDurationTracker = new();
    private readonly DurationTracker _responseDurationTracker = new();
    private WebRequest? _currentProcessingRequest;

    /// <param name="uri">An absolute address. Only its path names the file: host and query play no part.</param>
    /// <param name="cachePath">The cache's folder; null for <see cref="DefaultCachePath"/>.</param>
    public CachedDownloadRequest(string uri, string? cachePath = null)
    {
        ArgumentNullException.ThrowIfNull(uri);
        RemoteUri = new Uri(uri, UriKind.Absolute);
        LocalPath = FileOf(RemoteUri, cachePath ?? DefaultCachePath);
        if (LocalPath is not null) LocalUri = new UriBuilder(Uri.UriSchemeFile, "") { Path = LocalPath.Replace("%", "%25") }.Uri;
    }

    public event Action<CachedDownloadRequest>? Completed;

    public event Action<CachedDownloadRequest>? Failed;

    /// <summary>A folder of its own, so that no remote name meets a saved game.</summary>
    public static string DefaultCachePath => Path.Combine(Device.PersistentFolder, "Cache");

    public Uri RemoteUri { get; }

    /// <summary>The file in the cache; null for an address that would lead out of it. Such a request fails.</summary>
    public Uri? LocalUri { get; }

    public bool LoadedFromCache { get; private set; }

    public string Error { get; private set; } = "";

    /// <summary>The status of the answer; -1 while nobody was asked.</summary>
    public long ResponseCode { get; private set; } = -1;

    /// <summary>The body, after a transfer that succeeded.</summary>
    public byte[]? DownloadedBytes { get; private set; }

    public ulong KBsDownloaded { get; private set; }

    /// <summary>Whole KiB a second.</summary>
    public double DataTransferSpeed { get; private set; }

    /// <summary>Milliseconds until a frame saw the first bytes; 0 when all was over before one did.</summary>
    public double ResponseTime { get; private set; }

    /// <summary>Milliseconds.</summary>
    public double DownloadTime { get; private set; }

    /// <summary>What the server calls itself.</summary>
    public string SeverInfo { get; private set; } = "NA";

    internal string? LocalPath { get; }

    public void Send()
    {
        if (LocalPath is null) Fail("The address names no file of the cache.");
        else if (File.Exists(LocalPath)) ServeFromCache();
        else Fetch();
    }

    internal static string? FileOf(Uri remote, string cachePath) =>
        ConfinedPath.Below(cachePath, Uri.UnescapeDataString(remote.AbsolutePath).TrimStart('/'));

    private void ServeFromCache()
    {
        LoadedFromCache = true;
        Guard.Raise(Completed, this);
    }

    private void Fetch()
    {
        _downloadDurationTracker.BeginInMilliseconds();
        _responseDurationTracker.BeginInMilliseconds();
        _currentProcessingRequest =
            new WebRequest("GET", RemoteUri.AbsoluteUri, new MemoryDownload(LargestFile)) { CertificateCheck = new OrvelCertificateHandler() };
        UpdateRunner.UpdateCallback += WatchForFirstBytes;
        _currentProcessingRequest.Send().Completed += OnTransferEnded;
    }

    private void WatchForFirstBytes()
    {
        if (_currentProcessingRequest is { DownloadedBytes: 0 }) return;
        ResponseTime = _responseDurationTracker.EndInMilliseconds();
        UpdateRunner.UpdateCallback -= WatchForFirstBytes;
    }

    private void OnTransferEnded(AsyncOperation operation)
    {
        var request = (WebRequest)operation;
        UpdateRunner.UpdateCallback -= WatchForFirstBytes;
        _currentProcessingRequest = null;
        ResponseCode = request.Status;
        // The page of a redirection that led nowhere would be served for ever.
        if (request.Outcome != WebOutcome.Success || request.Status >= 300)
        {
            Fail(request.Error.Length > 0 ? request.Error : $"HTTP {request.Status}");
            return;
        }

        DownloadedBytes = request.Download.Data;
        KBsDownloaded = (ulong)DownloadedBytes.Length >> 10;
        DownloadTime = Math.Max(MinDownloadTime, _downloadDurationTracker.EndInMilliseconds());
        DataTransferSpeed = Math.Truncate(KBsDownloaded * 1000d / DownloadTime);
        SeverInfo = request.ResponseHeaders.GetValueOrDefault("Server", SeverInfo);
        Guard.Raise(Completed, this);
    }

    private void Fail(string error)
    {
        Error = error;
        Guard.Raise(Failed, this);
    }
}
