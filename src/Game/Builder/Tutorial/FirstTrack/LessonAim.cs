namespace Orvel.Racing.Builder;

/// <summary>Tells whether a piece is where the first lesson wants it, greys it while it isn't, and lays it down exactly.</summary>
internal sealed class LessonAim(StageElementsAccessor stage)
{
    private const int TilesAcrossReach = 3;

    private readonly List<Tile> m_TilesNearPiece = [];
    private Bounds? _reach;

    /// <param name="middle">The tile in the middle of those that glow.</param>
    public void PointAt(Tile? middle) =>
        _reach = middle is null ? null : new Bounds(middle.Transform.Position, middle.Size.WithY(1f) * TilesAcrossReach);

    /// <summary>Judges a piece that is held.</summary>
    public bool Follow(GridObject piece, SimpleTracksFTUXTrackGoal? goal)
    {
        m_TilesNearPiece.Clear();
        if (GridObjectPlacement.IsGridObjectOnGrid(piece))
        {
            foreach (var part in piece.AssociatedGridObjects)
                if (stage.GridHandler.GetTileFromWorldPosition(part.m_GridAnchor.Position) is { } tile) m_TilesNearPiece.Add(tile);
        }

        var isOnPath = piece is not ProxyGridObject && goal is not null && piece.m_ItemID == goal.m_TrackIDToUse
            && (IsWithinReach(piece) || goal.IsOnPath(m_TilesNearPiece));
        if (piece.GridObjectMaterialHandler is not { } look) return isOnPath;
        if (!isOnPath) look.RegisterServiceToMaterialUsage(this);
        look.SetFloat("_GrayScaleOn", isOnPath ? 0f : 1f);
        if (isOnPath) look.UnregisterServiceToMaterialUsage(this);
        return isOnPath;
    }

    /// <summary>False for a piece that was let go elsewhere, or on another one.</summary>
    public bool TryFit(GridObject piece, SimpleTracksFTUXTrackGoal? goal)
    {
        if (!Follow(piece, goal)) return false;
        if (!IsWithinReach(piece) && m_TilesNearPiece.Exists(static tile => tile.SnappingGridObject.Exists())) return false;
        FitToGoal(piece, goal!);
        return true;
    }

    // A small hand doesn't hit one tile: the eight round the goal's middle will do as well.
    private bool IsWithinReach(GridObject piece) =>
        _reach is { } reach && reach.Contains(piece.Transform.Position.WithY(reach.Center.Y));

    // A piece that lies one tile off counts, and would leave a gap that nothing fits into.
    private void FitToGoal(GridObject piece, SimpleTracksFTUXTrackGoal goal)
    {
        if (goal.m_ForceRotationOnDeselected) piece.Rotate(goal.m_RotationOverride - piece.Transform.Euler.Y, false);
        if (goal.BoundsOn(stage) is { } tiles) piece.Transform.Position = tiles.Center.WithY(piece.Transform.Position.Y);
        piece.LockTouches = true;
    }
}
