namespace Orvel.Racing.TrackPieces;

/// <summary>Between which shares of its base path a piece can carry the finish line.</summary>
[Record]
public sealed partial class TrackFinishLinePlacementData
{
    public float m_MinRatio;
    public float m_MaxRatio = 1f;
}
