using Orvel.UI.Scrollers;
using Orvel.UI.Scrollers.Draggable;

namespace Orvel.Content.Templates;

/// <summary>Builds trays: lists of toys along an edge of the screen, from which a finger pulls one out.</summary>
public static class Trays
{
    /// <summary>How much room a tray takes from the edge of the screen, in units.</summary>
    public const float Depth = 190f;

    private const float TileSize = 136f;
    private const float Gap = 24f;

    private const float Rim = 16f;

    // So much of the plate lies beyond the screen, with the rims that nobody should see.
    private const float Overhang = 60f;

    private static readonly Vector2 s_screen = new(1366f, 768f);

    /// <summary>A tray along the lower edge of the screen, or along the left one. Build it before it is shown, and fill it with <see cref="AddItem"/>.</summary>
    public static DraggableScrollItemController Add(string name, bool isVertical = false, Transform? parent = null)
    {
        var length = isVertical ? s_screen.Y : s_screen.X;
        var home = Widgets.AddPart(name, parent);
        home.Transform.LocalPosition = isVertical ? new Vector3((Depth - s_screen.X) / 2f, 0f, 0f) : new Vector3(0f, (Depth - s_screen.Y) / 2f, 0f);
        AddPlate(home.Transform, isVertical, length);
        var tray = home.Add<DraggableScrollItemController>();
        tray.LayerMask = "UI";
        (tray.IsVertical, tray.FixedPadding, tray.NbItemContainer) = (isVertical, Gap, (int)(length / (TileSize + Gap)) + 3);
        (tray.BeginClippingPoint, tray.EndClippingPoint) = (AddEnd("Begin", -length / 2f, tray), AddEnd("End", length / 2f, tray));
        (tray.ScrollBehaviourType, tray.AutoDestroyDraggableItemContainer) = (ScrollItemBehaviour.Momentum, false);
        tray.InitialScrollData = Widgets.AddPart("Items", home.Transform).Add<ScrollData>();
        tray.InitialScrollData.ShouldSortComponentList = false;
        tray.ItemContainersManager = Widgets.AddPart("Toys", home.Transform).Add<DraggableItemContainerManager>();
        tray.ItemContainersManager.Transform.LocalPosition = tray.Axis.WithAcross(new Vector3(0f, 0f, -1f), -Rim / 2f);
        Widgets.AddPart("Hand", home.Transform).Add<TrayHand>().SubjectsList.Add(tray);
        AddTouchArea(tray, isVertical ? new Vector2(Depth, length) : new Vector2(length, Depth));
        return tray;
    }

    /// <summary>Puts a toy into a tray: a tile with a picture on it.</summary>
    public static DraggableScrollDataItem AddItem(DraggableScrollItemController tray, string id, string picture, ButtonColour colour = ButtonColour.Sky)
    {
        var item = Widgets.AddPart(id, tray.InitialScrollData!.Transform).Add<DraggableScrollDataItem>();
        var tile = Widgets.AddSprite("Tile", $"{colour}Tile", item.Transform);
        tile.SceneObject.Add<BoxCollider>().Size = new Vector3(TileSize, TileSize, 1f);
        Widgets.AddSprite("Picture", picture, tile.Transform);
        (item.ItemID, item.ToBeDisplayed, item.ItemTappedFeedbackEnabled, item._feedbackScaleOffset) = (id, tile.SceneObject, true, new Vector3(-0.07f, -0.07f, 0f));
        (item.SfxTouchBegin, item.SfxTouchEnded, item.SfxTap) =
            (Widgets.Sound("OVX_Builder_PieceSnap"), Widgets.Sound("OVX_Builder_PieceInPlace"), Widgets.Sound("OVX_CS_TraySnap"));
        return item;
    }

    private static void AddPlate(Transform home, bool isVertical, float length)
    {
        var size = isVertical ? new Vector2(Depth + Overhang, length + 2f * Overhang) : new Vector2(length + 2f * Overhang, Depth + Overhang);
        var plate = Widgets.AddPlate("Plate", "Tray", size, home).Transform;
        plate.LocalPosition = isVertical ? new Vector3(-Overhang / 2f, 0f, 1f) : new Vector3(0f, -Overhang / 2f, 1f);
    }

    private static Transform AddEnd(string name, float place, ScrollItemController tray)
    {
        var end = Widgets.AddPart(name, tray.Transform).Transform;
        end.LocalPosition = tray.Axis.WithPlace(default, place);
        return end;
    }

    // Before the toys, which keep the fingers that they take.
    private static void AddTouchArea(ScrollItemController tray, Vector2 size)
    {
        var area = Widgets.AddPart("Touch area", tray.Transform);
        area.Transform.LocalPosition = new Vector3(0f, 0f, -10f);
        area.Add<BoxCollider>().Size = new Vector3(size, 1f);
        area.Add<ScrollTouchController>().ScrollItemController = tray;
    }
}
