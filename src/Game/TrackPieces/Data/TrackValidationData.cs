namespace Orvel.Racing.TrackPieces;

/// <summary>What of a piece stands in the way of a jump over it.</summary>
[Record]
public sealed partial class TrackValidationData
{
    public List<BoxCollider> m_BlockingColliders = [];
}
