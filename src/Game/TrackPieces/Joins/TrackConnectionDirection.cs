namespace Orvel.Racing.TrackPieces;

/// <summary>A direction on the board, as seen from above: up is +z, right is +x.</summary>
public enum TrackConnectionDirection
{
    UP = 0,
    DOWN = 1,
    LEFT = 2,
    RIGHT = 3,
    UNKNOWN = 4,
}
