using Orvel.Sprites;
using Orvel.TouchInput;
using Orvel.UI.Scrollers;
using Orvel.UI.Scrollers.Draggable;

namespace Orvel.Racing.Builder;

/// <summary>
/// A place in the tray. It lifts the toy that a finger pulls, and once that is out of the tray it passes the finger on to the new grid object.
/// </summary>
public partial class GridDraggableItemContainer : DraggableItemContainer
{
    /// <summary>A finger that travels no farther taps, in units.</summary>
    public const float TOUCH_CLICK_DISTANCE_THRESHOLD = 20f;
    public const float DRAGGED_TRAY_ITEM_DEPTH_OFFSET = -200f;
    public const float DRAGGED_TRAY_ITEM_MIN_DOT = 0.25f;

    private bool m_IsTouched, m_TrayItemTouched, m_WasScrollable, m_WasTouchEndedProcessed;
    private float m_TouchMovedDistance;

    // A finger whose touch was ended for it may still be down, and has no say in the next one's.
    private int _finger;
    private (GridScrollDataItem Group, TrayItem Item)? _spawning;

    /// <summary>Raised when one of its items is tapped.</summary>
    public event Action? OnItemContainerTouched;

    /// <summary>What was pulled out: the placeholder, then the real object.</summary>
    public GridObject? DraggedGridObject { get; set; }

    public TrayItem? TouchedTrayItem { get; private set; }

    public TouchEvent LastTouchEvent { get; private set; }

    /// <summary>The toy's picture follows the finger, and the tray stands still.</summary>
    public bool IsDraggingTrayItem
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            GridScrollItemController?.CurrentScrollBehaviour?.IsScrollable = m_WasScrollable && !value;
            GridScrollItemController?.LockTouches = value;
        }
    }

    public BoxCollider? BoxCollider => Get<BoxCollider>();

    public GridScrollItemController? GridScrollItemController => (ScrollController as GridScrollItemController).IfExists();

    public GridScrollDataItem? GridScrollDataItem => (ScrollDataItem as GridScrollDataItem).IfExists();

    public GridTrayItemContainerManager? GridTrayItemContainerManager => (ItemContainersManager as GridTrayItemContainerManager).IfExists();

    private Transform? TouchedPicture => m_TrayItemTouched ? TouchedTrayItem.IfExists()?.TrayItemVisual.IfExists()?.Transform : null;

    public override bool OnTouchBegan(TouchEvent touch)
    {
        if (GridScrollItemController is not { IsGridObjectDragged: false, IsTrayItemDragged: false, StageElementsAccessor: { } stage } scroller)
            return false;
        var item = FindItemAt(WorldPoint(touch));
        if (item is not null && IsAtItsLimit(item, stage)) return false;
        stage.StageTouchManager.ForceInactiveState();
        LastTouchEvent = touch;
        m_WasScrollable = scroller.IsScrollable;
        if (DraggedGridObject.Exists()) return DraggedGridObject.m_TouchHandler.OnTouchBegan(touch);
        // A finger that is refused never ends here, so nothing may be lifted for it.
        if (!base.OnTouchBegan(touch)) return false;
        _finger = touch.FingerId;
        m_WasTouchEndedProcessed = false;
        m_IsTouched = true;
        m_TouchMovedDistance = 0f;
        TouchedTrayItem = item;
        scroller.IsTrayItemDragged = m_TrayItemTouched = item is not null && item.IsTrayItemAvailable();
        if (m_TrayItemTouched) ItemID = item!.ItemId;
        TouchedPicture?.LocalPosition += new Vector3(0f, 0f, DRAGGED_TRAY_ITEM_DEPTH_OFFSET);
        return true;
    }

    public override void OnTouchMoved(TouchEvent touch)
    {
        if (touch.FingerId != _finger) return;
        LastTouchEvent = touch;
        if (m_IsTouched) m_TouchMovedDistance += touch.DeltaPosition.Length() / OrvelSprite.ScreenScale;
        if (DraggedGridObject.Exists()) DraggedGridObject.m_TouchHandler.OnTouchMoved(touch);
        else if (GridScrollDataItem is null || !m_TrayItemTouched || HasBeenCloned) return;
        else if (GridTrayItemContainerManager is { CanCloneNewItem: false }) OnTouchEnded(touch);
        else
        {
            base.OnTouchMoved(touch);
            LetPictureFollow(touch);
        }
    }

    public override void OnTouchEnded(TouchEvent touch)
    {
        if (m_WasTouchEndedProcessed || touch.FingerId != _finger) return;
        m_WasTouchEndedProcessed = true;
        TouchState = ItemContainerTouchStates.TouchEnd;
        LastTouchEvent = touch;
        ReleaseTray();
        if (DraggedGridObject.Exists()) DraggedGridObject.m_TouchHandler.OnTouchEnded(touch);
        else if (m_IsTouched && m_TouchMovedDistance <= TOUCH_CLICK_DISTANCE_THRESHOLD && touch.Phase != FingerPhase.Canceled) OnContainerClicked();
        base.OnTouchEnded(touch);
        DraggedGridObject = null;
        TouchedTrayItem = null;
        m_IsTouched = false;
        m_TouchMovedDistance = 0f;
    }

    public virtual void OnContainerClicked()
    {
        if (!TouchedTrayItem.Exists()) return;
        OnItemContainerTouched?.Invoke();
        GridScrollDataItem?.OnTrayItemTapped(TouchedTrayItem);
        BuilderModeAudioEvents.TriggerEvent(BuilderModeAudioEvents.eEventType.GENERIC_BUTTON_TAP);
    }

    public virtual void OnGridObjectCreated(GridObject gridObject)
    {
        if (_spawning is var (group, item) && group.Exists()) group.OnTrayItemCreated(item);
        _spawning = null;
    }

    /// <summary>Puts a placeholder under the finger, which loads the real object and gives way to it.</summary>
    internal void CreateDraggedObject()
    {
        if (GridScrollItemController is not { ProxyGridObjectResource: { } template } scroller || TouchedTrayItem is not { } item) return;
        if (GridItemLoader.InstantiateGridObjectFromResourceObject(template, true, null) is not ProxyGridObject proxy) return;
        // The load may end long after this touch has forgotten its item.
        _spawning = (GridScrollDataItem!, item);
        DraggedGridObject = proxy;
        proxy.Transform.Position = Transform.Position;

        // First, since only what is known to come from the tray follows its finger at once.
        proxy.Setup(ItemID, this, item.TrayItemData!);
        proxy.m_TouchHandler.OnTouchBegan(LastTouchEvent);
        proxy.LoadGridObject(OnGridObjectCreated);
        PutPictureBack();
        TouchedTrayItem = null;
        scroller.IsGridObjectDragged = true;
    }

    protected override void OnDestroy()
    {
        if (m_IsTouched) ReleaseTray();
        base.OnDestroy();
        OnItemContainerTouched = null;
    }

    private static bool IsAtItsLimit(TrayItem item, StageElementsAccessor stage) =>
        GridScrollItemController.TrayHasInstanceLimits(item.TrayData!.TrayType) && stage.GridObjectManager.HasReachedMaxInstances(item.ItemId);

    private TrayItem? FindItemAt(Vector3 point) => GridScrollDataItem?.TrayItems.Find(item =>
        item.ItemId.Length > 0 && item.m_BoxCollider.Enabled && item.TouchBounds.Contains(point.WithZ(item.TouchBounds.Center.Z)));

    private void LetPictureFollow(TouchEvent touch)
    {
        if (TouchedPicture is not { } picture || GridScrollItemController is not { } scroller) return;
        var finger = WorldPoint(touch).WithZ(picture.Position.Z);
        // A finger that lands high on a tile and goes sideways means to scroll.
        var way = finger - LastTouchedPosition;
        var isPulled = finger.Y - picture.Position.Y > DRAGGED_TRAY_ITEM_MIN_DOT && way.Y > MathF.Abs(way.X) / 2f && !scroller.IsItemControllerMoved;
        IsDraggingTrayItem |= isPulled || !scroller.IsScrollable;
        if (IsDraggingTrayItem) picture.Position = finger;
    }

    private void PutPictureBack()
    {
        TouchedPicture?.LocalPosition = Vector3.Zero;
        IsDraggingTrayItem = false;
    }

    private void ReleaseTray()
    {
        PutPictureBack();
        m_TrayItemTouched = false;

        // The list says nothing of a touch that ends while it coasts, and the board would take no finger any more.
        if (GridScrollItemController is { } scroller)
            scroller.IsContainerCurrentlyHeld = scroller.IsTrayItemDragged = scroller.IsGridObjectDragged = false;
        GridTrayItemContainerManager?.CanCloneNewItem = true;
    }
}
