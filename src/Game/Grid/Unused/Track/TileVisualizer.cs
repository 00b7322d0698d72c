namespace Orvel.Racing.Grids;

/// <summary>Debugging aid: lists the tiles under some grid objects.</summary>
public sealed class TileVisualizer : Component
{
    private readonly List<Tile> m_Tiles = [];

    public IReadOnlyList<Tile> Tiles => m_Tiles;

    public void GatherTiles(List<GridObject> gridObjects)
    {
        ArgumentNullException.ThrowIfNull(gridObjects);
        m_Tiles.Clear();
        foreach (var gridObject in gridObjects)
        {
            var middle = gridObject.GetCenterPosition();
            if (GridManager.Instance.GetGridHandlerFromWorldPosition(middle)?.GetTileFromWorldPosition(middle) is { } tile) m_Tiles.Add(tile);
        }
    }
}
