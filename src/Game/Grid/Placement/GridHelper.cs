using Orvel.Gameplay.Tracks;

namespace Orvel.Racing.Grids;

/// <summary>Finds the tile on which the next piece of a track would go.</summary>
public static class GridHelper
{
    private const float StepPastAnchor = 0.01f;
    private const float StepTowardsFront = 0.05f;

    /// <summary>The tile just past the open end of the race.</summary>
    public static Tile? GetRaceEndNextTile(RacePath? validPath, StageElementsAccessor stageElementAccessor)
    {
        if (TryGetUnconnectedStartPieceNextTile(stageElementAccessor) is { } tile) return tile;
        if (validPath?.TracksInPath is not [.., var before, var last]) return null;
        var lane = last.m_DoublePathGenerator.LeftPath;
        return TilePast(
            TrackConnectionHelper.GetUnconnectedAnchor(lane) ?? TrackConnectionHelper.GetFurthestTrackAnchor(lane, before.Transform.Position),
            stageElementAccessor);
    }

    /// <summary>The tile in front of a start piece that nothing is joined to.</summary>
    public static Tile? TryGetUnconnectedStartPieceNextTile(StageElementsAccessor stageElementAccessor)
    {
        if (stageElementAccessor.RaceConfigurationManager.RaceBranches is not [{ CachedPaths: [{ TracksInPath.Count: 1 }] }, ..]) return null;
        if (stageElementAccessor.GridObjectManager.GetStartPiece() is not { } start ||
            start.GetGridObjectComponent<RaceStartTrackPieceComponent>() is not { } piece) return null;
        var front = start.Transform.Position + piece.Forward * StepTowardsFront;
        return TilePast(TrackConnectionHelper.GetClosestTrackAnchor(piece.m_DoublePathGenerator.LeftPath, front), stageElementAccessor);
    }

    private static Tile? TilePast(TrackAnchor? anchor, StageElementsAccessor accessor) =>
        anchor.Exists() ? accessor.GridHandler.GetTileFromWorldPosition(anchor.Transform.Position + anchor.Transform.Forward * StepPastAnchor) : null;
}
