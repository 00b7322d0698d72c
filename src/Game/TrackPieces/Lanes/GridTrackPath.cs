using Orvel.Gameplay.Tracks;

namespace Orvel.Racing.TrackPieces;

/// <summary>A hand-made path that knows its piece.</summary>
public sealed partial class GridTrackPath : TrackPath
{
    [Copied] public TrackPieceComponent? TrackPieceComponent { get; set; }
}
