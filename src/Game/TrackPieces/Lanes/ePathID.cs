namespace Orvel.Racing.TrackPieces;

/// <summary>The lanes of a track piece, as seen when driving its base path from start to end.</summary>
public enum ePathID
{
    LEFT_PATH = 0,
    RIGHT_PATH = 1,
}
