using System.Net.Http;

namespace Orvel.Engine;

/// <summary>Where an answer sends its request on to.</summary>
internal static class WebRedirection
{
    /// <summary>A request that is sent on more often gets the last redirection for its answer.</summary>
    public const int Most = 20;

    private static readonly string[] s_secrets = ["Cookie", "Authorization"];

    /// <summary>Null for an answer that is the last one. A secure address never leads to an open one.</summary>
    public static Uri? Of(HttpResponseMessage answer, Uri from)
    {
        if ((int)answer.StatusCode is not (>= 300 and <= 303 or 307 or 308) || answer.Headers.Location is not { } location) return null;
        var next = location.IsAbsoluteUri ? location : new Uri(from, location);
        return next.Scheme == "https" || (next.Scheme == "http" && from.Scheme == "http") ? next : null;
    }

    /// <summary>What was posted isn't posted again, unless the server says so.</summary>
    public static HttpMethod MethodAfter(HttpResponseMessage answer, HttpMethod method) => (int)answer.StatusCode switch
    {
        <= 302 when method == HttpMethod.Post => HttpMethod.Get,
        303 when method != HttpMethod.Head => HttpMethod.Get,
        _ => method,
    };

    /// <summary>What grants access to one host is no business of another.</summary>
    public static bool MaySend(string header, Uri first, Uri now) =>
        first.IdnHost == now.IdnHost || !Array.Exists(s_secrets, secret => secret.Equals(header, StringComparison.OrdinalIgnoreCase));
}
