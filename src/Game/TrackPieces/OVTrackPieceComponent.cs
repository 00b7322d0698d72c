namespace Orvel.Racing.TrackPieces;

/// <summary>The track component of the game's pieces, and the base of the start and the grind rails.</summary>
public class OVTrackPieceComponent : TrackPieceComponent;
