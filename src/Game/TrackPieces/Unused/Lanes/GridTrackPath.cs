using Orvel.Gameplay.Tracks;

namespace Orvel.Racing.TrackPieces;

/// <summary>An authored path with a reference to its piece.</summary>
public sealed partial class GridTrackPath : TrackPath
{
    [Copied] public TrackPieceComponent? TrackPieceComponent { get; set; }
}
