using Orvel.Content.Pieces;
using Orvel.Content.Tracks;
using Orvel.Gameplay.Tracks;

namespace Orvel.Content.Worlds;

/// <summary>The closed track of the show: a bean with the start and a hill before, and the loop in the middle.</summary>
internal static class ShowTrack
{
    public static TrackLayout Layout { get; } = new TrackLayout(new Vector3(1.5f, 0f, -4f), 270f)
        .Add(PieceTable.RaceStart, PieceTable.Hill, PieceTable.Curve, PieceTable.Straight, PieceTable.Curve)
        .Add(PieceTable.SCurveRight, PieceTable.Loop, PieceTable.SCurveLeft)
        .Add(PieceTable.Curve, PieceTable.Straight, PieceTable.Curve, PieceTable.Straight);

    /// <summary>Places the pieces; answers their lanes in driving order.</summary>
    public static List<DoublePathGenerator> Build(Transform parent)
    {
        var lanes = new List<DoublePathGenerator>();
        foreach (var placed in Layout.Pieces)
        {
            lanes.Add(PieceLooks.BuildWithLanes(placed.Piece, TrackDefinition.Mid, parent));
            lanes[^1].m_TrackPieceComponent!.Transform.SetPositionAndRotation(placed.Position, Rotations.FromEuler(0f, placed.Turn, 0f));
        }

        return lanes;
    }

    /// <summary>The tallest piece of the track.</summary>
    public static Transform FindLoop(List<DoublePathGenerator> pieces) => pieces.Find(static lanes => lanes.m_TrackPieceComponent!.Name.StartsWith(PieceTable.Loop.Id, StringComparison.Ordinal))!.m_TrackPieceComponent!.Transform;
}
