using Orvel.Racing.VehicleSelection;
using Orvel.Sprites;

namespace Orvel.Content.Selection;

/// <summary>The pictures of cards and buttons that are made of others, for the widgets' atlas.</summary>
internal static class SelectionPictures
{
    public static IEnumerable<StretchedSprite> Stretched()
    {
        foreach (var side in (SideLayout[])[SideLayout.Whole, SideLayout.Left])
        {
            yield return new(Of("Card", side), "Panel", side.Card);
            yield return new(Of("CardGold", side), "GoldFrame", side.Card);
        }

        yield return new("CardName", "NameBar", new Vector2(380f, 92f));
        yield return new("CupboardTitle", "CupboardBand", new Vector2(1180f, 100f));
        yield return new("StatsBar", "StatsGroove", new Vector2(306f, 34f));
        yield return new("UI_IconMods_Shield", "Shield", new Vector2(80f));
        foreach (var name in (string[])[VehicleSelectionVisual.FLAG_UP_ICON, VehicleSelectionVisual.FLAG_DOWN_ICON])
            yield return new(name, "BigRace", new Vector2(130f));
        foreach (var name in (string[])[VehicleSelectionVisual.CHECK_MARK_UP_ICON, VehicleSelectionVisual.CHECK_MARK_DOWN_ICON])
            yield return new(name, "BigDone", new Vector2(130f));
    }

    public static string Of(string picture, SideLayout side) => side.IsHalf ? picture + "Half" : picture;
}
