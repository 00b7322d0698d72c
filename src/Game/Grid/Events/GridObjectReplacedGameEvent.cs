namespace Orvel.Racing.Core;

/// <summary>One thing took the place of another on the grid.</summary>
public sealed class GridObjectReplacedGameEvent(GridObject previousGridObject, GridObject newGridObject) : BaseGameEvent
{
    public GridObject PreviousGridObject { get; private set; } = previousGridObject;

    public GridObject NewGridObject { get; private set; } = newGridObject;

    public override void CleanUp()
    {
        base.CleanUp();
        PreviousGridObject = null!;
        NewGridObject = null!;
    }
}
