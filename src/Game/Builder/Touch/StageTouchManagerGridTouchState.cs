using Orvel.TouchInput;

namespace Orvel.Racing.Builder;

/// <summary>A finger rests on the bare board, which puts down whatever was chosen.</summary>
public sealed partial class StageTouchManagerGridTouchState : StageTouchManagerState
{
    public override void StartState()
    {
        base.StartState();
        Objects.ForceDeselectGridObject();
    }

    public override void OnObjectTouchBegan(GridObject? gridObject, TouchEvent touchEvent) => StartPinch(null, gridObject, touchEvent);

    public override void OnObjectTouchMoved(GridObject? gridObject, TouchEvent touchEvent) => SwipeIfMoved(touchEvent);

    public override void OnObjectTouchEnded(GridObject? gridObject, TouchEvent touchEvent) => GoTo(eStageTouchManagerStateID.INACTIVE);
}
