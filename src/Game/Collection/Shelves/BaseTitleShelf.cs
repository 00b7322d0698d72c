using Orvel.UI.Components.Text;

namespace Orvel.Racing.Collection;

/// <summary>A row with the names of a car and of its pack.</summary>
public partial class BaseTitleShelf : CollectionScrollerItem
{
    [Copied] public LocalizedText m_CarName = null!, m_CarDesc = null!;

    internal static void ShowNames(eVehicleID vehicle, LocalizedText? name, LocalizedText? pack)
    {
        var nameKey = LocalizationUtility.GetPackKeys(vehicle, out var packKey);
        name.IfExists()?.SetKey(nameKey);
        pack.IfExists()?.SetKey(packKey);
    }

    protected override void Initialize()
    {
        base.Initialize();
        ShowNames(m_Pack, m_CarName, m_CarDesc);
    }
}
