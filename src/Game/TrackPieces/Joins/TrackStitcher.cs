using Orvel.Gameplay.Tracks;

namespace Orvel.Racing.TrackPieces;

/// <summary>Joins the lanes of one piece to those on the tiles beyond its ends, and parts them again.</summary>
public sealed class TrackStitcher(TrackPieceComponent piece)
{
    private readonly List<TrackPieceComponent.ParentAndChildGridObject> m_CachedParentAndChildGridObjects = [];

    /// <summary>Whether two lane ends are near enough to be joined.</summary>
    public static bool Meet(TrackAnchor one, TrackAnchor other) =>
        Vector3.Distance(one.Transform.Position, other.Transform.Position) <= TrackPieceComponent.ANCHOR_SNAP_DISTANCE;

    /// <summary>Joins every path of one anchor with every path of the other, both ways and never twice.</summary>
    public static void StitchTrackPaths(TrackAnchor one, TrackAnchor other)
    {
        foreach (var path in one.Paths)
        {
            foreach (var otherPath in other.Paths)
            {
                if (path == otherPath) continue;
                if (!path.ConnectingPaths.Contains(otherPath.ID)) path.ConnectingPaths.Add(otherPath.ID);
                if (!otherPath.ConnectingPaths.Contains(path.ID)) otherPath.ConnectingPaths.Add(path.ID);
            }
        }
    }

    /// <summary>Whether a lane end looks for a neighbour.</summary>
    public bool Connects(TrackAnchor laneEnd)
    {
        foreach (var anchor in piece.m_Anchors)
            if (anchor.TrackAnchor == laneEnd) return true;
        return false;
    }

    public void Stitch()
    {
        foreach (var anchor in piece.m_Anchors) TryTrackStitching(anchor);
    }

    /// <summary>Cuts every join. Ids of paths that are gone stay listed.</summary>
    public void Cut()
    {
        foreach (var anchor in piece.m_TrackPiece.AnchorPoints)
        {
            foreach (var path in anchor.Paths)
            {
                for (var i = path.ConnectingPaths.Count - 1; i >= 0; i--)
                {
                    if (TrackController.Instance.GetTrackPath(path.ConnectingPaths[i]) is not { } other) continue;
                    other.ConnectingPaths.Remove(path.ID);
                    path.ConnectingPaths.Remove(other.ID);
                }
            }
        }
    }

    public List<TrackPieceComponent.ParentAndChildGridObject> FindNeighbours()
    {
        m_CachedParentAndChildGridObjects.Clear();
        foreach (var anchor in piece.m_Anchors)
        {
            if (SnappedAt(piece.StageElementsAccessor?.GridHandler, anchor.GridConnector.Position) is { } snapped)
                m_CachedParentAndChildGridObjects.Add(new(snapped.GetContainerGridObject(), snapped));
        }

        return m_CachedParentAndChildGridObjects;
    }

    /// <summary>Tells what stands beyond the piece's ends that it has come or gone.</summary>
    public void TellNeighbours(bool isConnected)
    {
        // Found first: a neighbour's answer may change the anchors.
        foreach (var (whole, part) in FindNeighbours())
        {
            if (isConnected) whole.OnNearbyComponentConnected(piece, part);
            else whole.OnNearbyComponentDisconnected(piece, part);
        }

        m_CachedParentAndChildGridObjects.Clear();
    }

    private static void TryTrackStitching(ConnectingAnchor anchor)
    {
        var beyond = anchor.GridConnector.Position;
        if (SnappedAt(GridManager.Instance.GetGridHandlerFromWorldPosition(beyond), beyond) is not { } snapped) return;
        foreach (var component in snapped.GetContainerGridObject().m_GridObjectComponents)
            if (component is TrackPieceComponent other) StitchTrackPieces(anchor, other);
    }

    private static void StitchTrackPieces(ConnectingAnchor anchor, TrackPieceComponent other)
    {
        foreach (var laneEnd in other.m_TrackPiece.AnchorPoints)
            if (Meet(anchor.TrackAnchor, laneEnd)) StitchTrackPaths(anchor.TrackAnchor, laneEnd);
    }

    private static GridObject? SnappedAt(GridHandler? grid, Vector3 position) =>
        grid.Exists() && grid.IsPointWithinGridBound(position, true) ? grid.GetTileFromWorldPosition(position)?.SnappingGridObject.IfExists() : null;
}
