using Orvel.TouchInput;

namespace Orvel.Racing.Builder;

/// <summary>A finger rests on the bare board, which puts down whatever was chosen.</summary>
public sealed partial class StageTouchManagerGridTouchState : StageTouchManagerState
{
    private TouchEvent m_InitialTouchEvent;

    public override void StartState()
    {
        base.StartState();
        m_InitialTouchEvent = StageTouchManagerContext.MostRecentTouchEvent;
        Objects.ForceDeselectGridObject();
    }

    public override void OnObjectTouchBegan(GridObject? gridObject, TouchEvent touchEvent) => StartPinch(null, m_InitialTouchEvent, gridObject, touchEvent);

    public override void OnObjectTouchMoved(GridObject? gridObject, TouchEvent touchEvent) => SwipeIfMoved(touchEvent);

    public override void OnObjectTouchEnded(GridObject? gridObject, TouchEvent touchEvent) => GoTo(eStageTouchManagerStateID.INACTIVE);
}
