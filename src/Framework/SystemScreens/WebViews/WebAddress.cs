using System.Diagnostics.CodeAnalysis;

namespace Orvel.WebViews;

public static class WebAddress
{
    /// <summary>Addresses come from documents, so only whole web addresses are opened. Any other is reported.</summary>
    public static bool IsPage([NotNullWhen(true)] string? address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https") return true;
        Log.Warning($"\"{address}\" is no web page, and isn't opened.");
        return false;
    }
}
