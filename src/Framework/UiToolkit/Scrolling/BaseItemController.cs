using Orvel.Patterns.Observer;
using Orvel.TouchInput;

namespace Orvel.UI.Scrollers;

/// <summary>
/// Shows a list of any length in a few containers. The items lend their visuals to the containers; who observes the list
/// hears of its items, its buttons and its fingers. This base doesn't move.
/// </summary>
public partial class BaseItemController : SubjectObserver
{
    /// <summary>One of these sounds when another item is selected.</summary>
    [Copied] public List<AudioClip> SFXSelectionItems = [];

    /// <summary>The list that is shown from the start.</summary>
    [Copied] public ScrollData? InitialScrollData;

    /// <summary>So many containers are made at most.</summary>
    [Copied] public int NbItemContainer = 10;

    /// <summary>The item that the list starts with stands at its beginning, not at the centre point.</summary>
    [Copied] public bool _firstItemAtBegin = true;

    /// <summary>The size of what can be touched, in units; a part that isn't above 0 is taken from the item.</summary>
    [Copied] public Vector2 _fixedColliderSize;

    /// <summary>Lower values are offered fingers first.</summary>
    [Copied] public TouchPriority _touchPriority = TouchPriority.Interface6;

    /// <summary>Containers take fingers also while others are down.</summary>
    [Copied] public bool HandleMultipleTouch = true;

    /// <summary>Containers take fingers also while the list moves.</summary>
    [Copied] public bool _allowInputOnControllerMove;

    /// <summary>How far a finger must travel before a container counts as moved, as a part of the screen; 0 for never.</summary>
    [Copied] public float MoveThreshold;

    /// <summary>Containers share fingers with the buttons inside their visuals.</summary>
    [Copied] public bool _detectButtonsInItemContainer;

    /// <summary>Reports each fired button inside an item to telemetry, by the item's id.</summary>
    [Copied] public bool LogButtonEvents;

    [Copied] private string _layerMask = "GUI";
    [Copied] private Transform? _centerPoint;
    private SceneObject? _itemContainersParent;
    private ScrollData? _scrollData;

    /// <summary>The top or left end of what is seen of the list.</summary>
    [Copied] public Transform? BeginClippingPoint { get; set; }

    /// <summary>The bottom or right end of what is seen of the list.</summary>
    [Copied] public Transform? EndClippingPoint { get; set; }

    /// <summary>The list runs down, not to the right.</summary>
    [Copied] public bool IsVertical { get; set; }

    /// <summary>The gap between items in units, where it isn't worked out.</summary>
    [Copied] public virtual float FixedPadding { get; set; } = 50f;

    /// <summary>The container nearest to the centre point; -1 while that isn't known.</summary>
    public int SelectedIndex { get; protected set; } = -1;

    public List<SceneObject> ItemContainers { get; } = [];

    public bool IsInitialized { get; protected set; }

    public ScrollAxis Axis => new(IsVertical);

    public virtual bool IsScrollingMomentum => false;

    /// <summary>The list has moved and not yet come to rest.</summary>
    public virtual bool IsItemControllerMoved => false;

    public virtual bool AllowInputOnControllerMove => _allowInputOnControllerMove;

    /// <summary>An item is being pulled out.</summary>
    public virtual bool IsItemContainerDragged => false;

    /// <summary>The shown list. Another one is shown from its first item on; null keeps the present one.</summary>
    public virtual ScrollData? ScrollData
    {
        get => _scrollData.IfExists();
        set
        {
            Initialize(false);
            if (!value.Exists()) return;
            ClearScrollController();
            _scrollData = value;
            value.Initialization(true);
            AdjustNbItemContainer(-1);
            InitContainers(0, false);
        }
    }

    /// <summary>The point at which items are selected; halfway between the two ends unless it is set.</summary>
    public Transform? CenterPoint
    {
        get => _centerPoint.IfExists() ?? (_centerPoint = MakeCenterPoint());
        set => _centerPoint = value;
    }

    public SceneObject ItemContainersParent =>
        _itemContainersParent.IfExists() ?? (_itemContainersParent = new SceneObject("ItemContainer", Transform));

    /// <summary>The layer of the containers; the list's own when no layer has that name.</summary>
    public string LayerMask
    {
        get => _layerMask;
        set
        {
            if (_layerMask == value) return;
            _layerMask = value;
            SetLayerMask();
        }
    }

    protected bool HasItems => ScrollData is { ComponentList.Count: > 0 };

    /// <summary>Makes the containers, once or when forced.</summary>
    public virtual void Initialize(bool force)
    {
        if (IsInitialized && !force) return;
        IsInitialized = true;
        ClearScrollController();
        CreateItemContainers();
        ScrollData?.Initialization(true);
    }

    public virtual ScrollDataItem? GetSelectedComponent()
    {
        Initialize(false);
        if (SelectedIndex < 0) FindSelectedComponent();
        return HasItems && SelectedIndex < ScrollData!.ComponentList.Count ? ScrollData.ComponentList[SelectedIndex] : null;
    }

    /// <summary>The place of the first item with that id; 0 when there is none.</summary>
    public int GetItemIndexByItemId(string id) => Math.Max(0, ScrollData?.GetIndex(id) ?? 0);

    /// <summary>The item's place; 0 when the list lacks it.</summary>
    public int GetItemIndexByScrollDataItem(ScrollDataItem item) => Math.Max(0, ScrollData?.ComponentList.IndexOf(item) ?? 0);

    public virtual void FindSelectedComponent() => SelectedIndex = 0;

    public virtual void Scroll360Momentum()
    {
    }

    public virtual void SnapToItem(int index)
    {
    }

    public virtual void SnapToItem(string itemId)
    {
    }

    protected override void OnCreate() => ScrollData = InitialScrollData;

    protected override void OnDestroy()
    {
        base.OnDestroy();
        ItemContainers.Clear();
        SFXSelectionItems.Clear();
        BeginClippingPoint = null;
        EndClippingPoint = null;
        _centerPoint = null;
        _scrollData = null;
        _itemContainersParent = null;
    }

    private Transform? MakeCenterPoint()
    {
        if (!BeginClippingPoint.Exists() || !EndClippingPoint.Exists()) return null;
        var point = new SceneObject("CenterPoint", BeginClippingPoint.Parent).Transform;
        point.SetPositionAndRotation((BeginClippingPoint.Position + EndClippingPoint.Position) / 2f, Quaternion.Identity);
        return point;
    }
}
