using Orvel.Gameplay.Tracks;

namespace Orvel.Racing.Grids;

/// <summary>The track library's settings for roads on a grid.</summary>
public sealed class OVTrackConfig : TrackConfig
{
    public const float MIN_TRACK_PIECE_SNAP_DISTANCE = 0.01f;
    public const bool DEFAULT_DRAW_SEGMENT_HANDLER_GIZMOS = false;

    public static new void SetMinTrackPieceSnapDistance() => MinTrackPieceSnapDistance = MIN_TRACK_PIECE_SNAP_DISTANCE;

    public static new void SetDrawSegmentHandlerGizmos() => SDrawSegmentHandlerGizmos = DEFAULT_DRAW_SEGMENT_HANDLER_GIZMOS;
}
