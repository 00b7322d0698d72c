namespace Orvel.Racing.Rendering;

/// <summary>A record for authoring tools: which pieces come in which variants of the road. The game doesn't read it.</summary>
public sealed partial class TrackPieceGenerator : DataAsset
{
    /// <summary>The pieces of which variants are made.</summary>
    [Copied] public List<AssetLink> m_BaseTrackPieces = [];

    [Copied] public List<Variant> m_Variants = [];

    /// <summary>Whether each lane gets a road of its own.</summary>
    [Copied] public bool m_IsSplitTrack;

    /// <param name="Prefix">Comes first in the names of its pieces.</param>
    public readonly record struct Variant(string Prefix, Silhouette[] Silhouettes);

    /// <summary>A cross-section, with its place beside the path and its size.</summary>
    public readonly record struct Silhouette(Mesh Mesh, Vector3 TrackOffset, Vector3 MeshScale);
}
