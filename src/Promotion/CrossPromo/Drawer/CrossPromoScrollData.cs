using Orvel.UI.Scrollers;

namespace Orvel.CrossPromo;

/// <summary>The icons of the tray: those of its children that are active and whose app is still in the configuration.</summary>
public sealed class CrossPromoScrollData : ScrollData
{
    public override void RefreshComponentList()
    {
        ComponentList.Clear();
        foreach (var child in Transform.Children)
            if (child.SceneObject.ActiveSelf && child.Get<ScrollDataItem>() is { } item &&
                CrossPromoDrawer.CurrentConfiguration?[item.ItemID] is not null) ComponentList.Add(item);
    }

    // No icon is ever highlighted.
    protected override void UnhighlightData(ScrollDataItem item)
    {
    }
}
