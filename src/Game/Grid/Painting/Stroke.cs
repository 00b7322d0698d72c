namespace Orvel.Racing.Grids;

/// <summary>The tiles under a moving finger: a square brush where it comes down, then a line one tile wide.</summary>
internal sealed class Stroke
{
    private readonly List<Tile> _tiles = [];
    private Vector3? m_LastHitPoint;

    public void Lift() => m_LastHitPoint = null;

    /// <summary>The tiles met on the way to a point. The list is reused.</summary>
    public List<Tile> MoveTo(Vector3 point, int brushSize)
    {
        _tiles.Clear();
        if (GridManager.Instance.GetClosestGridHandler(point) is not { } handler) return _tiles;
        var isOverGrid = handler.IsPointWithinGridBound(point, true);
        if (m_LastHitPoint is { } from)
        {
            foreach (var index in handler.GetIntersectingTiles(from, point)) Add(handler.m_Grid.GetTileFromIndex(index));
        }
        else if (isOverGrid)
        {
            var reach = brushSize * 0.5f - 0.5f;
            for (var x = -reach; x <= reach; x++)
                for (var z = -reach; z <= reach; z++) Add(handler.GetTileFromWorldPosition(point + new Vector3(x, 0f, z)));
        }

        m_LastHitPoint = isOverGrid ? point : null;
        return _tiles;
    }

    private void Add(Tile? tile)
    {
        if (tile is not null) _tiles.Add(tile);
    }
}
