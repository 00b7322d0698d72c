namespace Orvel.Advertising.Helpers;

/// <summary>Stands between the screens and those who show advertisements. There are none yet.</summary>
public static class AdvertisementHelper
{
    private static readonly PerEngine<bool> s_areAdvertisementsEnabled = new(() => true);

    /// <summary>The player's switch for promotions.</summary>
    public static bool AreAdvertisementsEnabled
    {
        get => s_areAdvertisementsEnabled.Value;
        set => s_areAdvertisementsEnabled.Value = value;
    }
}
