using System.Collections;

namespace Orvel.Configurations;

/// <summary>Addresses by the store that the app is built for.</summary>
public sealed class PlatformSpecificUrl : UrlMap
{
    public PlatformSpecificUrl()
    {
    }

    public PlatformSpecificUrl(Hashtable? table) : base(table)
    {
    }

    protected override string GetKey() => "GOOGLEPLAY";
}
