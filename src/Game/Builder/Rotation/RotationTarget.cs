namespace Orvel.Racing.Builder;

/// <summary>A piece that the held one could join, and the tile under the held one on which they would meet.</summary>
public readonly record struct RotationTarget(TrackPieceComponent m_Track, Tile m_Tile);
