namespace Orvel.Gameplay.Tracks;

/// <summary>A path that carries a mesh.</summary>
public partial class DynamicMeshTrackPath : TrackPath
{
    /// <summary>Shows the path, normally a <see cref="DynamicTrackMesh"/>; it learns of the path when it is set.</summary>
    [Copied]
    public BasePathRenderer? PathRenderer
    {
        get;
        set
        {
            field = value;
            if (value.Exists()) value.SetPath(this);
        }
    }

    public void RefreshMesh()
    {
        if (PathRenderer.Exists()) PathRenderer.UpdateMesh();
    }
}
