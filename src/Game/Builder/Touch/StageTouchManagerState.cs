using Orvel.TouchInput;

namespace Orvel.Racing.Builder;

/// <summary>The base of the gestures on the board. A touch that a gesture doesn't expect is ignored.</summary>
public partial class StageTouchManagerState : MachineState
{
    private const float LeastSquaredMove = 0.1f;

    /// <summary>One of <see cref="eStageTouchManagerStateID"/>.</summary>
    [Copied] public string m_StageTouchManagerStateID = "";

    public StageTouchManagerContext StageTouchManagerContext => (StageTouchManagerContext)m_MachineContext!;

    protected GridObjectManager Objects => StageTouchManagerContext.GridObjectManager;

    protected DynamicCameraHandler? View => StageTouchManagerContext.DynamicCameraHandler.IfExists();

    public override void Initialize(MachineContext context)
    {
        base.Initialize(context);
        m_StateID = m_StageTouchManagerStateID;
    }

    public virtual void OnObjectTouchBegan(GridObject? gridObject, TouchEvent touchEvent)
    {
    }

    public virtual void OnObjectTouchMoved(GridObject? gridObject, TouchEvent touchEvent)
    {
    }

    public virtual void OnObjectTouchEnded(GridObject? gridObject, TouchEvent touchEvent)
    {
    }

    protected void GoTo(eStageTouchManagerStateID state) => StageTouchManagerContext.SetState(state.Value);

    protected void SwipeIfMoved(TouchEvent touchEvent)
    {
        if (touchEvent.DeltaPosition.LengthSquared() > LeastSquaredMove) GoTo(eStageTouchManagerStateID.SWIPE);
    }

    /// <summary>The piece's finger goes on to move the view: it isn't cancelled, and the view doesn't fit itself to the track.</summary>
    protected void PutDownForTheView(GridObject? piece)
    {
        if (piece.IfExists()?.StageElementsAccessor is not { } stage) return;
        var camera = stage.GameStateManager.BuilderModeContext.IfExists()?.BuilderModeCameraController;
        var wasZooming = camera is { IsDynamicZoomEnabled: true };
        camera?.IsDynamicZoomEnabled = false;
        Objects.ClearGridObjectTouches(piece!);
        Objects.ForceDeselectGridObject(piece!, tryAttachObject: true, triggerDeselectedCallback: true, cancelGridObjectTouch: false);
        Objects.OnGridObjectTouchEnded(piece!);
        camera?.IsDynamicZoomEnabled = wasZooming;
    }

    /// <summary>Starts the pinch, and tells it of both fingers as if they had just come down.</summary>
    protected void StartPinch(GridObject? firstObject, TouchEvent first, GridObject? secondObject, TouchEvent second)
    {
        GoTo(eStageTouchManagerStateID.PINCH_ZOOM);
        StageTouchManagerContext.OnObjectTouchBegan(firstObject, first);
        StageTouchManagerContext.OnObjectTouchBegan(secondObject, second);
    }
}
