namespace Orvel.Racing.Builder;

/// <summary>Nothing is in the hand.</summary>
public sealed partial class GridObjectManagerIdleState : GridObjectManagerState
{
    public override void OnGridObjectTouchBegan(GridObject gridObject)
    {
        GridObjectManagerContext.SetGridObjectSelected(gridObject);
        GridObjectManagerContext.SetState(eGridObjectManagerStateID.SELECTED.Value);
    }
}
