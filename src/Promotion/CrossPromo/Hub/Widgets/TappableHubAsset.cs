using Orvel.AgeGates;
using Orvel.OrvelNetwork.Telemetry;

namespace Orvel.CrossPromo;

public static class TappableHubAsset
{
    /// <summary>What was tapped. The names go into events and into the addresses of store pages.</summary>
    public enum eType
    {
        None = 0,
        Img = 1,
        Ico = 2,
        Vid = 3,
        Scr = 4,
        Ban = 5,
        Log = 6,
    }

    internal static void RecordTap(eType type, string appName, string? assetName)
    {
        UserActivity.AddToHubTelemery("cross_promo_type", type);
        UserActivity.CreativesTapped(appName, assetName);
        UserActivity.AddToHubTelemery("app_name", appName);
        AgeGateTelemetry.AddProperty(AgeGateTelemetry.CreativeName, assetName);
    }
}
