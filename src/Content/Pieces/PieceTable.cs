using Orvel.Content.Roads;

namespace Orvel.Content.Pieces;

/// <summary>A track piece as content knows it: its id, its size in tiles and its road.</summary>
public sealed record Piece(string Id, int Wide, int Deep, Road Road)
{
    /// <summary>At which ends it joins its neighbours; cars fly off the others.</summary>
    public eConnectingAnchorType Anchors { get; init; } = eConnectingAnchorType.BOTH;
}

/// <summary>The track pieces that there are.</summary>
public static class PieceTable
{
    public static readonly Piece RaceStart = new("RaceStart", 1, 3, RoadTable.Straight3);
    public static readonly Piece Straight = new("TimesOneNHalfX1_5Straight", 1, 3, RoadTable.Straight3);
    public static readonly Piece Curve = new("TimesOneNHalfX1_5Curve", 3, 3, RoadTable.WideBend);
    public static readonly Piece StraightShort = new("TimesOneNHalfX1_5StraightShort", 1, 1, RoadTable.Straight1);
    public static readonly Piece CurveTight = new("TimesOneNHalfX1_5CurveTight", 2, 2, RoadTable.TightBend);
    public static readonly Piece SCurveLeft = new("TimesOneNHalfX1_5SCurveLeft", 3, 3, RoadTable.SwayLeft);
    public static readonly Piece SCurveRight = new("TimesOneNHalfX1_5SCurveRight", 3, 3, RoadTable.SwayRight);
    public static readonly Piece Ramp = new("TimesOneNHalfX1_5Ramp", 1, 1, RoadTable.SmallRamp) { Anchors = eConnectingAnchorType.BEGIN };
    public static readonly Piece Hill = new("TimesOneNHalfX1_5Hill", 1, 3, RoadTable.Hill);
    public static readonly Piece Tunnel = new("TimesOneNHalfX1_5Tunnel", 1, 3, RoadTable.Straight3);
    public static readonly Piece Loop = new("TimesOneNHalfX1_5Loop", 3, 3, RoadTable.Loop);

    public static readonly Piece[] All = [RaceStart, Straight, Curve, StraightShort, CurveTight, SCurveLeft, SCurveRight, Ramp, Hill, Tunnel, Loop];
}
