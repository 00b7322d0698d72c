using Orvel.TouchInput;
using Orvel.TouchInput.Components;

namespace Orvel.Racing.Grids;

/// <summary>Takes the touches of a grid object, tells taps from drags, and hands them to the stage. It sits on the object of its touch collider.</summary>
public partial class GridObjectTouchHandler : Component, ITouchable
{
    public const float MAX_DELTA_TAP_EDITOR = 0.1f;

    /// <summary>How far a tap may slip, in pixels of a screen of 1024 x 768.</summary>
    public const float MAX_DELTA_TAP_ANDROID = 7.5f;

    /// <summary>Takes fingers from the next <see cref="Initialize"/> on.</summary>
    [Copied] public bool m_IsHandlingTouch = true;

    /// <summary>The bounds of the object.</summary>
    [Copied] public BoxCollider m_BoundsCollider = null!;

    /// <summary>Is touched in place of the bounds.</summary>
    [Copied] public Collider? m_OverrideTouchCollider;

    /// <summary>The bounds of an object that isn't one box.</summary>
    [Copied] public List<BoxCollider> m_BoundsColliders = [];

    private GridObject? _gridObject;
    private StageTouchManager? _stageTouchManager;
    private TouchableComponent? _touchComponent;
    private Vector2 _initialTouchPosition;
    private bool _didMoveAway;
    private bool _wasTouchEndProcessed;

    /// <summary>The last that was heard of the finger.</summary>
    public TouchEvent TouchEvent { get; private set; }

    public bool IsLocked { get; set; }
    public bool IsTouched { get; private set; }
    public bool IsTapped { get; private set; }

    /// <summary>While set, the selection holds back the ends of touches.</summary>
    public bool IsTouchEndQueued { get; set; }

    public Collider TouchCollider => m_OverrideTouchCollider.IfExists() ?? m_BoundsCollider;

    public virtual void Initialize(GridObject gridObject, StageTouchManager? gridTouchHandler)
    {
        (_gridObject, _stageTouchManager) = (gridObject, gridTouchHandler);
        UnregisterTouchComponent();
        _touchComponent = m_IsHandlingTouch ? new TouchableComponent(this, swallowsTouches: true) { TouchHandler = { HandleMultipleTouch = true } } : null;
        _touchComponent?.RegisterTouchComponent();
    }

    public virtual void UnregisterTouchComponent() => _touchComponent?.UnregisterTouchComponent();

    public virtual void ActivateCollider(bool isActive)
    {
        if (TouchCollider.Exists()) TouchCollider.Enabled = isActive;
    }

    public void CancelCurrentTouch() => _touchComponent?.TouchHandler.CancelAllTouches();

    public void ProcessDeselected() => IsTapped = _wasTouchEndProcessed = false;

    public void CheckIsTapped(TouchEvent evt)
    {
        CheckMovementFromInitialPosition();
        IsTapped = evt.Phase == FingerPhase.Ended && !_didMoveAway;
    }

    public virtual bool OnTouchBegan(TouchEvent touch)
    {
        TouchEvent = touch;
        IsTapped = IsTouched = _didMoveAway = false;
        _initialTouchPosition = touch.Position;
        if (!_stageTouchManager.Exists() || !_gridObject.Exists() || IsLocked) return false;

        // What comes out of the tray takes one touch, and no other until it is put down.
        var isFromTray = _gridObject.DragStyle == GridObject.eDragStyle.FROM_TRAY;
        if (isFromTray && _wasTouchEndProcessed) return false;
        IsTouched = true;
        if (isFromTray) _gridObject.OnTouchDrag();
        _stageTouchManager.OnGridObjectTouchBegan(_gridObject, touch);
        return true;
    }

    public virtual void OnTouchMoved(TouchEvent touch)
    {
        TouchEvent = touch;
        CheckMovementFromInitialPosition();
        if (_stageTouchManager.Exists() && _gridObject.Exists()) _stageTouchManager.OnGridObjectTouchMoved(_gridObject, touch);
    }

    public virtual void OnTouchEnded(TouchEvent touch)
    {
        TouchEvent = touch;
        IsTouched = false;
        CheckIsTapped(touch);
        if (!_stageTouchManager.Exists() || !_gridObject.Exists()) return;
        if (_gridObject.DragStyle == GridObject.eDragStyle.FROM_TRAY) _gridObject.OnTouchDrag();
        _wasTouchEndProcessed = true;
        _stageTouchManager.OnGridObjectTouchEnded(_gridObject, touch);
    }

    protected override void OnDestroy() => UnregisterTouchComponent();

    private void CheckMovementFromInitialPosition()
    {
        var way = Vector2.Abs(TouchEvent.Position - _initialTouchPosition);
        _didMoveAway |= way.X / Screen.Width > MAX_DELTA_TAP_ANDROID / 1024f || way.Y / Screen.Height > MAX_DELTA_TAP_ANDROID / 768f;
    }
}
