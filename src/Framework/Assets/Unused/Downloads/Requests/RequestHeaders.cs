using System.Linq;
using Orvel.Downloads.Settings;

namespace Orvel.Downloads;

public enum RequestHeader
{
    AcceptRanges = 0,
    CacheControl = 1,
    Connection = 2,
    ContentLength = 3,
    ContentType = 4,
    Date = 5,
    ETag = 6,
    LastModified = 7,
    Server = 8,
    Via = 9,
    XAmzCfId = 10,
    XCache = 11,
}

public static class RequestHeaderHelper
{
    private static readonly string[] s_names =
    [
        "Accept-Ranges", "Cache-Control", "Connection", "Content-Length", "Content-Type", "Date",
        "ETag", "Last-Modified", "Server", "Via", "X-Amz-Cf-Id", "X-Cache",
    ];

    /// <summary>The header's name as it is sent; empty for an unknown one.</summary>
    public static string EnumToString(RequestHeader header) => s_names.ElementAtOrDefault((int)header) ?? "";
}

/// <summary>The HTTP headers for requests to the content server. They include its cookies from the start.</summary>
public sealed class AssetDownloadRequestHeaders
{
    public const string CookieValueDelimiter = ";";
    public const string HeaderValueDelimiter = ",";

    private const string Cookie = "Cookie";

    private readonly Dictionary<string, List<string>> _headers = [];

    public AssetDownloadRequestHeaders()
    {
        foreach (var pair in AssetDownloaderConfiguration.Current.SignedCookiePairs) Add(Cookie, pair);
    }

    public Dictionary<string, string> Headers => GetHeaders();

    /// <summary>A value that the header has already isn't added again.</summary>
    public void Add(string name, string value)
    {
        if (!_headers.TryGetValue(name, out var values)) _headers[name] = values = [];
        if (!values.Contains(value)) values.Add(value);
    }

    public Dictionary<string, string> GetHeaders() =>
        _headers.ToDictionary(
            static header => header.Key,
            static header => string.Join(header.Key == Cookie ? CookieValueDelimiter : HeaderValueDelimiter, header.Value));

    internal WebRequest AddTo(WebRequest request)
    {
        foreach (var (name, value) in Headers) request.SetHeader(name, value);
        return request;
    }
}
