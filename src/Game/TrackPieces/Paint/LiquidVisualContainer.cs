namespace Orvel.Racing.TrackPieces;

/// <summary>A puddle that lies on a painted piece.</summary>
public sealed partial class LiquidVisualContainer : Component
{
    [Copied] public MeshRenderer LiquidRenderer = null!;

    /// <summary>The instance id of its piece.</summary>
    public int AssociatedTrackPieceComponentID { get; set; }
}
