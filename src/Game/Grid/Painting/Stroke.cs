namespace Orvel.Racing.Grids;

/// <summary>The tiles under moving fingers: a square brush where one comes down, then a line one tile wide.</summary>
internal sealed class Stroke
{
    private readonly List<Tile> _tiles = [];
    private readonly Dictionary<int, Vector3> m_LastHitPoints = [];

    /// <summary>Some finger is on the grid.</summary>
    public bool IsDrawn => m_LastHitPoints.Count > 0;

    public void Lift(int finger) => m_LastHitPoints.Remove(finger);

    public void LiftAll() => m_LastHitPoints.Clear();

    /// <summary>The tiles that a finger meets on its way to a point. The list is reused.</summary>
    public List<Tile> MoveTo(int finger, Vector3 point, int brushSize)
    {
        _tiles.Clear();
        if (GridManager.Instance.GetClosestGridHandler(point) is not { } handler) return _tiles;
        var isOverGrid = handler.IsPointWithinGridBound(point, true);
        if (m_LastHitPoints.TryGetValue(finger, out var from))
        {
            foreach (var index in handler.GetIntersectingTiles(from, point)) Add(handler.m_Grid.GetTileFromIndex(index));
        }
        else if (isOverGrid)
        {
            var reach = brushSize * 0.5f - 0.5f;
            for (var x = -reach; x <= reach; x++)
                for (var z = -reach; z <= reach; z++) Add(handler.GetTileFromWorldPosition(point + new Vector3(x, 0f, z)));
        }

        if (isOverGrid) m_LastHitPoints[finger] = point;
        else Lift(finger);
        return _tiles;
    }

    private void Add(Tile? tile)
    {
        if (tile is not null) _tiles.Add(tile);
    }
}
