namespace Orvel.Racing.Core;

/// <summary>The player turned something.</summary>
public sealed class GridObjectRotatedGameEvent(GridObject gridObject) : BaseGameEvent
{
    public GridObject GridObject { get; private set; } = gridObject;

    public override void CleanUp()
    {
        base.CleanUp();
        GridObject = null!;
    }
}
