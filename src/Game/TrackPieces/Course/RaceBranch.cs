namespace Orvel.Racing.Races;

/// <summary>A group of pieces that are joined by road, and the jumps that leave it.</summary>
public sealed class RaceBranch(IEnumerable<TrackPieceComponent> pieces)
{
    public List<TrackPieceComponent> TrackPieceComponents { get; } = [.. pieces];

    public List<BranchConnection> BranchConnections { get; } = [];

    /// <summary>Ramps whose landing leads into the start piece from the wrong side.</summary>
    public List<TrackPieceComponent> DeadEnds { get; } = [];

    /// <summary>The runs that were explored from pieces of this group.</summary>
    public List<RacePath> CachedPaths { get; } = [];

    public void CleanUp()
    {
        foreach (var path in CachedPaths) path.CleanUp();
        TrackPieceComponents.Clear();
        BranchConnections.Clear();
        DeadEnds.Clear();
        CachedPaths.Clear();
    }
}
