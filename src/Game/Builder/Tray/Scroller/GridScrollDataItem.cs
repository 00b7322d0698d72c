using Orvel.UI.Scrollers.Draggable;

namespace Orvel.Racing.Builder;

/// <summary>A group of tray items: one entry of the tray's list.</summary>
public partial class GridScrollDataItem : DraggableScrollDataItem
{
    public const string TRAY_ITEM_CONTAINER_NAME = "TrayItems";
    public const float DEFAULT_ALIGNMENT_PADDING = -58.5f;
    public const float CAR_ALIGNMENT_PADDING = -20f;

    private TrayItemTouchHandler? m_TrayItemTouchHandler;

    public List<TrayItem> TrayItems { get; } = [];

    public TrayData? TrayData { get; private set; }

    public GridScrollItemController? GridScrollItemController { get; private set; }

    public virtual void Initialize(
        List<TrayItem> items, TetrisStyleGroupGenerator generator, TrayData trayData,
        TrayItemTouchHandler touchHandler, GridScrollItemController scroller)
    {
        TrayData = trayData;
        GridScrollItemController = scroller;
        m_TrayItemTouchHandler = touchHandler;
        ToBeDisplayed = new SceneObject(TRAY_ITEM_CONTAINER_NAME, Transform);
        AlignmentPadding = !float.IsNaN(trayData.CustomAlignmentPadding) ? trayData.CustomAlignmentPadding
            : trayData.TrayType == eGridTrayType.CARS ? CAR_ALIGNMENT_PADDING : DEFAULT_ALIGNMENT_PADDING;
        foreach (var item in items)
        {
            generator.TryFitShape(trayData.PackedShape(item.Shape));
            item.Transform.SetParent(ToBeDisplayed.Transform, keepWorld: false);
            item.Transform.LocalPosition = trayData.TrayTemplate!.MiddleOf(generator.PositionsChangedSinceLastFit);
            item.GridScrollDataItem = this;
            TrayItems.Add(item);
            item.LoadVisual();
        }

        if (items.Count == 0) return;
        ItemID = items[0].ItemId;
        if (trayData.IgnoreShapeCompatibility) ItemCollider = items[0].m_BoxCollider;
    }

    public virtual void CleanUp()
    {
        TrayItems.Clear();
        m_TrayItemTouchHandler = null;
        GridScrollItemController = null;
    }

    public TrayItem? GetTrayItem(string itemId) => TrayItems.Find(item => item.ItemId == itemId);

    public void OnTrayItemTapped(TrayItem item) => m_TrayItemTouchHandler?.OnTapped(item);

    public void OnTrayItemCreated(TrayItem item) => m_TrayItemTouchHandler?.OnTrayItemSpawned(item);

    protected override void OnDestroy() => CleanUp();
}
