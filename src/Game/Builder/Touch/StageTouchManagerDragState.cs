using Orvel.TouchInput;

namespace Orvel.Racing.Builder;

/// <summary>A piece follows the finger.</summary>
public sealed partial class StageTouchManagerDragState : StageTouchManagerState
{
    public const float CAMERA_DEAD_ZONE_UNLOCK_THRESHOLD_SCREEN_WIDTH_RATIO = 0.1f;
    public const float DEAD_ZONE_DISABLING_VALUE = 1f;

    private GridObject? m_DraggedGridObject;
    private bool m_IsCameraDeadZoneDisabled;
    private float m_CameraDeadZoneUnlockTouchMoveThreshold;
    private float m_TouchMoveDistance;
    private TouchEvent m_InitialTouchEvent;

    // The tray's stand-in goes in the middle of the drag, and the real piece takes its finger over. What another finger rests on meanwhile isn't meant.
    private GridObject? Dragged
    {
        get
        {
            if (m_DraggedGridObject.IfExists() is { HasCleanedUp: false }) return m_DraggedGridObject;
            var touched = StageTouchManagerContext.MostRecentlyTouchedGridObject;
            return m_DraggedGridObject = touched?.DragStyle == GridObject.eDragStyle.FROM_TRAY ? touched : Objects.SelectedGridObject.IfExists() ?? touched;
        }
    }

    public override void StartState()
    {
        base.StartState();
        m_CameraDeadZoneUnlockTouchMoveThreshold = Screen.Width * CAMERA_DEAD_ZONE_UNLOCK_THRESHOLD_SCREEN_WIDTH_RATIO;
        m_InitialTouchEvent = StageTouchManagerContext.MostRecentTouchEvent;
        m_TouchMoveDistance = 0f;
        m_IsCameraDeadZoneDisabled = Dragged?.DragStyle == GridObject.eDragStyle.FROM_TRAY;
        View?.SetDampingEnabled(true);
        View?.SetGridClampMultiplier(DynamicCameraHandler.OBJECT_DRAG_CLAMP_MULTIPLIER);
        RefreshDeadZone();
    }

    public override void CancelState()
    {
        base.CancelState();
        (m_DraggedGridObject, m_IsCameraDeadZoneDisabled, m_TouchMoveDistance) = (null, false, 0f);
    }

    public override void OnObjectTouchBegan(GridObject? gridObject, TouchEvent touchEvent)
    {
        if (touchEvent.FingerId == m_InitialTouchEvent.FingerId || m_TouchMoveDistance > m_CameraDeadZoneUnlockTouchMoveThreshold) return;
        var dragged = m_DraggedGridObject.IfExists();
        PutDownForTheView(dragged);
        StartPinch(dragged, m_InitialTouchEvent, gridObject, touchEvent);
    }

    public override void OnObjectTouchMoved(GridObject? gridObject, TouchEvent touchEvent)
    {
        if (gridObject is null || gridObject != Dragged) return;
        Objects.OnGridObjectTouchMoved(gridObject);
        m_TouchMoveDistance += touchEvent.DeltaPosition.Length();
        if (!m_IsCameraDeadZoneDisabled) return;
        m_IsCameraDeadZoneDisabled = m_TouchMoveDistance < m_CameraDeadZoneUnlockTouchMoveThreshold;
        RefreshDeadZone();
    }

    public override void OnObjectTouchEnded(GridObject? gridObject, TouchEvent touchEvent)
    {
        if (gridObject is null || gridObject != Dragged) return;
        Objects.OnGridObjectTouchEnded(gridObject);
        GoTo(eStageTouchManagerStateID.INACTIVE);
    }

    // What has just left the tray lies at the screen's edge, and must not pull the view there.
    private void RefreshDeadZone()
    {
        if (m_IsCameraDeadZoneDisabled) View?.SetDeadZoneEnabled(true, DEAD_ZONE_DISABLING_VALUE, DEAD_ZONE_DISABLING_VALUE);
        else View?.SetDeadZoneEnabled(true);
    }
}
