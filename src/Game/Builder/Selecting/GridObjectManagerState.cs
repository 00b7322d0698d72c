namespace Orvel.Racing.Builder;

/// <summary>The base of the selection machine's two states.</summary>
public partial class GridObjectManagerState : MachineState
{
    /// <summary>One of <see cref="eGridObjectManagerStateID"/>.</summary>
    [Copied] public string m_GridObjectManagerStateID = "";

    public GridObjectManagerContext GridObjectManagerContext => (GridObjectManagerContext)m_MachineContext!;

    public override void Initialize(MachineContext context)
    {
        base.Initialize(context);
        m_StateID = m_GridObjectManagerStateID;
    }

    public virtual void OnGridObjectTouchBegan(GridObject gridObject)
    {
    }

    public virtual void OnGridObjectTouchMoved(GridObject gridObject)
    {
    }

    public virtual void OnGridObjectTouchEnded(GridObject gridObject)
    {
    }
}
