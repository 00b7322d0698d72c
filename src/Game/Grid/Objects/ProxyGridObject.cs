using Orvel.Assets;

namespace Orvel.Racing.Grids;

/// <summary>Follows the finger out of the tray while the real object's template loads, then hands the finger over and goes.</summary>
public sealed class ProxyGridObject : GridObject
{
    private const float LiftedHeight = 0.5f;

    private GridDraggableItemContainer? _container;
    private IAssetHandle<GridObject>? _handle;
    private Action<GridObject>? _loaded;
    private string _itemIdToLoad = "";
    private string _vehicleSkinID = "";
    private float _rotation;
    private ePlacementStyle _originalPlacementStyle;

    public void Setup(string itemIdToLoad, GridDraggableItemContainer container, TrayItemData trayItemData)
    {
        (_itemIdToLoad, _container, _rotation) = (itemIdToLoad, container, trayItemData.GridObjectRotation);
        _vehicleSkinID = container.TouchedTrayItem?.SkinID ?? "";
        _originalPlacementStyle = m_PlacementStyle;
        m_PlacementStyle = container.GridScrollItemController?.ShownTray?.TrayType is eGridTrayType.DECORATIONS or eGridTrayType.CARS ? ePlacementStyle.FREE_FORM : ePlacementStyle.SNAP_TO_GRID;
        DragStyle = eDragStyle.FROM_TRAY;
        Transform.Position = Transform.Position.WithY(LiftedHeight);
    }

    /// <param name="onLoaded">Told when the real object has taken over; never when its template is missing.</param>
    public void LoadGridObject(Action<GridObject>? onLoaded)
    {
        _loaded = onLoaded;
        m_TouchHandler.IsTouchEndQueued = true;
        var handle = _handle = AssetLoader.Instance.LoadGridObjectMechanic(_itemIdToLoad);
        handle.Loaded += OnTemplateArrived;
        handle.Disposed += OnTemplateArrived;
        Guard.Call(handle, static template => template.Load());
    }

    public override void CleanUp()
    {
        base.CleanUp();
        _loaded = null;
        TakeHandle()?.Dispose();
    }

    // A proxy is never on the grid, so there is nothing to lift or to put down.
    public override void OnSelected()
    {
    }

    public override void OnDeselected()
    {
    }

    private IAssetHandle<GridObject>? TakeHandle()
    {
        if (_handle is not { } handle) return null;
        handle.Loaded -= OnTemplateArrived;
        handle.Disposed -= OnTemplateArrived;
        _handle = null;
        return handle;
    }

    private void OnTemplateArrived(IAssetHandle<GridObject> handle)
    {
        TakeHandle();
        m_TouchHandler.IsTouchEndQueued = false;
        if (handle.Asset.Exists())
        {
            OnTouchDrag();
            StageElementsAccessor.GridLoader!.AddMechanicHandleToCollection(handle);
            HandOver(CreateRealObject(handle.Asset));
        }
        else if (StageElementsAccessor.GridObjectManager is { } manager && manager.SelectedGridObject == this) manager.ForceDeselectGridObject(this, false, true, true);

        _container = null;
        m_PlacementStyle = _originalPlacementStyle;
        GridObjectPlacement.TryDestroyGridObject(this, true);
    }

    private GridObject CreateRealObject(GridObject template)
    {
        var real = GridItemLoader.InstantiateGridObjectFromResourceObject(template, !template.HasGridObjectComponent<VehicleComponent>(), StageElementsAccessor.Stage);
        real.Transform.Position = Transform.Position;
        real.Rotate(_rotation, true);
        if (real.GetGridObjectComponent<VehicleComponent>() is not { } vehicle) return real;
        StageElementsAccessor.VehicleManager!.RegisterVehicle(real, vehicle, false, _vehicleSkinID);
        vehicle.InitializeSkin(_vehicleSkinID);
        return real;
    }

    private void HandOver(GridObject real)
    {
        var manager = StageElementsAccessor.GridObjectManager!;
        if (_container.Exists())
        {
            _container.DraggedGridObject = real;
            real.DragStyle = eDragStyle.FROM_TRAY;
        }

        manager.ForceSelectedGridObject(real);
        if (_container.Exists()) real.m_TouchHandler.OnTouchBegan(m_TouchHandler.TouchEvent);
        else manager.OnGridObjectTouchEnded(real);
        _loaded?.Invoke(real);
    }
}
