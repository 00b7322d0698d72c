namespace Orvel.UI.Scrollers.Draggable;

/// <summary>A list from which items are pulled out, across its direction.</summary>
public partial class DraggableScrollItemController : ScrollItemController
{
    /// <summary>How far a finger must travel across the list to pull an item out, in units.</summary>
    [Copied] public Vector2 ItemDragDeltaTolerance = new(30f);

    /// <summary>Makes the copies that stay in the list, and keeps what was pulled out.</summary>
    [Copied] public DraggableItemContainerManager? ItemContainersManager;

    /// <summary>Off, the containers are those of a plain list.</summary>
    [Copied] public bool ItemContainerIsDraggable = true;

    /// <summary>What was pulled out goes when it is let go.</summary>
    [Copied] public bool AutoDestroyDraggableItemContainer = true;

    /// <summary>Items can be touched also beyond the ends of what is seen of the list.</summary>
    [Copied] public bool HandleTouchesOutOfBounds = true;

    public bool HandleMultipleTouches => HandleMultipleTouch;

    public override void Initialize(bool force)
    {
        if ((force || !IsInitialized) && ItemContainersManager.Exists()) ItemContainersManager.ScrollController = this;
        base.Initialize(force);
    }

    protected override void CreateItemContainer(string name)
    {
        if (ItemContainerIsDraggable) AddDraggableContainer<DraggableItemContainer>(name);
        else base.CreateItemContainer(name);
    }

    /// <summary>Makes a container of some draggable kind with the list's settings.</summary>
    protected T AddDraggableContainer<T>(string name) where T : DraggableItemContainer, new()
    {
        var container = AddItemContainer<T>(name, ItemContainersManager.IfExists()?.Transform ?? Transform);
        // Only the way across the list counts here.
        container.MoveThreshold = 0f;
        container.DragDeltaTolerance = ItemDragDeltaTolerance;
        container.ItemContainersManager = ItemContainersManager;
        container.AutoDestroy = AutoDestroyDraggableItemContainer;
        container.HandleTouchesOutOfBounds = HandleTouchesOutOfBounds;
        return container;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        ItemContainersManager = null;
    }
}
