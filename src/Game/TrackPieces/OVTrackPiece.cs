using Orvel.Gameplay.Tracks;

namespace Orvel.Racing.TrackPieces;

/// <summary>The anchors of one of the game's track pieces.</summary>
public sealed class OVTrackPiece : TrackPiece;
