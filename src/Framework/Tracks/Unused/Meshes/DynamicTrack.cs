namespace Orvel.Gameplay.Tracks;

/// <summary>A track piece whose paths carry meshes.</summary>
public partial class DynamicTrackPiece : TrackPiece;

/// <summary>Lists the pieces below its object.</summary>
public partial class DynamicTrack : Component
{
    public const string HdMeshSuffix = "HD";
    public const string SdMeshSuffix = "SD";

    /// <summary>The pieces, in tree order.</summary>
    [Copied] public List<DynamicTrackPiece> TrackPieces { get; set; } = [];

    public void Populate()
    {
        TrackPieces.Clear();
        SceneObject.GetAllInChildren(TrackPieces);
    }
}
