using Orvel.Advertising.Helpers;
using Orvel.Patterns.Singleton;

namespace Orvel.CrossPromo;

/// <summary>
/// Where screens ask for the button that leads to the maker's other apps. It comes only when the advertisement behind it is there, which takes a
/// service that shows one.
/// </summary>
public sealed class OrvelNetworkHubButtonManager : SingletonComponent<OrvelNetworkHubButtonManager>
{
    private const string AdLocationSuffix = "HubButton";

    /// <summary>The location that asked last; empty when it was forgotten.</summary>
    public string Location { get; private set; } = "";

    /// <summary>What the button would hang under.</summary>
    public Transform? Parent { get; private set; }

    public void ShowHubButton(string location, Transform? parentObject = null)
    {
        (Location, Parent) = (location, parentObject);
        AdvertisementHelper.PreloadAdvertisement(location + AdLocationSuffix);
    }

    /// <summary>The hub that the button opened has closed.</summary>
    public void OnOrvelNetworkHubButtonFinished() => ShowHubButton(Location, Parent);

    public void RemoveOrvelNetworkHubButton(bool clearCache)
    {
        if (clearCache) (Location, Parent) = ("", null);
    }
}
