using Orvel.Gameplay.Tracks;

namespace Orvel.Racing.TrackPieces;

/// <summary>Stands half a tile beyond the end of a lane, over the tile on which the track may go on.</summary>
public sealed partial class ConnectingAnchor : Component
{
    /// <summary>The lane's end that it belongs to.</summary>
    [Copied] public TrackAnchor TrackAnchor = null!;

    /// <summary>The place whose tile is searched for a neighbour.</summary>
    [Copied] public Transform GridConnector = null!;
}
