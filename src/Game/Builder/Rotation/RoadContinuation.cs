namespace Orvel.Racing.Builder;

/// <summary>
/// Moves a new piece that was dropped at the road's open end, but isn't connected there, to the nearest free tiles where it is. The middle of a curve
/// belongs beside the line of the road, for example, but children drop it on the arrows.
/// </summary>
internal sealed class RoadContinuation(StageElementsAccessor stage)
{
    private const int Reach = 2;

    /// <summary>Moves the piece if possible. The function turns it to fit where it is, and returns true if it connects to the start.</summary>
    public void Continue(GridObject piece, Func<GridObject, bool> turnToFit)
    {
        var dropped = piece.Transform.Position;
        if (stage.GridHint.DisableAutomaticHints || !IsAtRoadEnd(piece)) return;
        foreach (var step in StepsFrom(dropped))
        {
            piece.Transform.Position = dropped + step;
            if (turnToFit(piece) && TilesUnder(piece).TrueForAll(IsFree)) return;
        }

        piece.Transform.Position = dropped;
        turnToFit(piece);
    }

    // Optional tiles of other pieces are free: they hold no road.
    private static bool IsFree(Tile? tile) => tile is not null
        && (tile.SnappingGridObject.IfExists() is not { } occupant || occupant.m_GridObjectAttributes.m_IsOptional
            || !occupant.GetContainerGridObject().HasGridObjectComponent<TrackPieceComponent>());

    // True if the piece's middle is on one of the two tiles with the arrows, or on another free tile while the piece blocks the first of the two.
    private bool IsAtRoadEnd(GridObject piece)
    {
        var race = stage.RaceConfigurationManager;
        var end = race.IsTrackLooping ? null : GridHelper.GetRaceEnd(race.ValidRacePath, stage);
        var middle = stage.GridHandler.GetTileFromWorldPosition(piece.Transform.Position);
        if (GridHelper.TilePast(end, stage) is not { } first || !IsFree(first) || !IsFree(middle)) return false;
        var second = first.Transform.Position + Vector3.Round(end!.Transform.Forward) * stage.Grid.TileSize.X;
        return middle == first || middle == stage.GridHandler.GetTileFromWorldPosition(second) || TilesUnder(piece).Contains(first);
    }

    private List<Tile?> TilesUnder(GridObject piece)
    {
        var tiles = new List<Tile?>();
        foreach (var part in piece.AssociatedGridObjects)
            if (!part.m_GridObjectAttributes.m_IsOptional) tiles.Add(stage.GridHandler.GetTileFromWorldPosition(part.m_GridAnchor.Position));
        return tiles;
    }

    // The nearest first. A curve that was dropped a little above the middle of its tile goes up rather than down.
    private List<Vector3> StepsFrom(Vector3 dropped)
    {
        var size = stage.Grid.TileSize.X;
        var bias = (dropped - stage.GridHandler.GetTileFromWorldPosition(dropped)!.Transform.Position).WithY(0f) * 0.1f;
        var steps = new List<Vector3>();
        for (var x = -Reach; x <= Reach; x++)
            for (var z = -Reach; z <= Reach; z++) steps.Add(new Vector3(x, 0f, z) * size);
        steps.Sort((one, other) => Vector3.DistanceSquared(one, bias).CompareTo(Vector3.DistanceSquared(other, bias)));
        return steps;
    }
}
