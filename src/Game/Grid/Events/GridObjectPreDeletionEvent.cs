namespace Orvel.Racing.Core;

/// <summary>Something leaves the grid: at once, or after its animation.</summary>
public sealed class GridObjectPreDeletionEvent(GridObject gridObject, bool isDestructionImminent) : BaseGameEvent
{
    public GridObject GridObject { get; private set; } = gridObject;

    public bool IsDestructionImminent { get; } = isDestructionImminent;

    public override void CleanUp()
    {
        base.CleanUp();
        GridObject = null!;
    }
}
