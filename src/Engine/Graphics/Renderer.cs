namespace Orvel.Engine;

/// <summary>
/// Makes an object visible. Every kind of renderer comes down to a mesh, materials for its slots and a place; the picture back end draws those.
/// </summary>
public abstract partial class Renderer : Behaviour
{
    /// <summary>One material a slot of the mesh; shared with all who hold the same ones.</summary>
    [Copied] public Material?[] SharedMaterials = [];

    /// <summary>Throws a shadow in the sun's light.</summary>
    [Copied] public bool CastsShadow = true;

    /// <summary>Shows the shadows of others.</summary>
    [Copied] public bool ReceivesShadow = true;

    /// <summary>Among see-through things of one draw order: higher is drawn later.</summary>
    [Copied] public int SortingOrder;

    // Told by the materials themselves, since callers swap the array and put it back.
    private Material?[] _ownMaterials = [];

    public Material? SharedMaterial
    {
        get => SharedMaterials.Length > 0 ? SharedMaterials[0] : null;
        set
        {
            // A new array: the old one may be remembered by a caller, or shared with another renderer.
            if (SharedMaterials.Length == 0 || SharedMaterials[0] != value)
                SharedMaterials = [value, .. SharedMaterials.AsSpan(Math.Min(1, SharedMaterials.Length))];
        }
    }

    /// <summary>
    /// The first material as a copy that only this renderer shows; made at the first request. One that is set counts as such a copy.
    /// </summary>
    public Material? Material
    {
        get => Materials.Length > 0 ? SharedMaterials[0] : null;
        set
        {
            SharedMaterial = value;
            if (!Owns(value)) _ownMaterials = [value, .. Array.FindAll(_ownMaterials, material => Array.IndexOf(SharedMaterials, material) >= 0)];
        }
    }

    /// <summary>All materials as copies that only this renderer shows; made at the first request. Those that are set count as such copies.</summary>
    public Material?[] Materials
    {
        get
        {
            foreach (var material in SharedMaterials)
                if (!Owns(material)) return Materials = OwnCopies();
            return SharedMaterials;
        }
        set
        {
            SharedMaterials = value;
            _ownMaterials = [.. value];
        }
    }

    /// <summary>The box around what is seen, in the renderer's own space; right at any time.</summary>
    public abstract Bounds LocalBounds { get; }

    /// <summary>The box around what is seen, in the world.</summary>
    public Bounds Bounds => LocalBounds.Transformed(DrawMatrix);

    /// <summary>True while an enabled camera has it in view, hidden by other things or not.</summary>
    public bool IsVisible
    {
        get
        {
            if (!IsActiveAndEnabled || !MeshToDraw.Exists()) return false;
            foreach (var camera in Doors.Graphics.Cameras)
                if ((camera.CullingMask & 1 << SceneObject.Layer) != 0 && Frustum.Of(camera).Sees(Bounds)) return true;
            return false;
        }
    }

    /// <summary>
    /// The mesh to draw now; null for nothing. Asked for by each camera that is about to draw, so it only does work when something changed.
    /// </summary>
    protected abstract Mesh? MeshToDraw { get; }

    /// <summary>How its meshes turn towards a camera.</summary>
    internal virtual MeshFacing Facing => MeshFacing.None;

    /// <summary>Leads from the mesh's space into the world.</summary>
    protected virtual Matrix4x4 DrawMatrix => Transform.ToWorld;

    /// <summary>Decides which cameras see this renderer; null for all.</summary>
    internal LodGroup? LodGroup { get; set; }

    /// <summary>The levels of its group in which it is seen, a bit each.</summary>
    internal int LodLevels { get; set; }

    /// <summary>Where the renderer stands in the list of running ones.</summary>
    internal int ListIndex { get; set; } = -1;

    /// <summary>The groups in which its second slot and the further ones were last drawn.</summary>
    internal DrawGroup?[] MoreGroups = [];

    /// <summary>True when place and box follow from the mesh and the transform alone, so that they need no second look while those stay.</summary>
    private protected bool IsSteady { get; init; }

    internal bool IsLevelFor(Camera camera) => LodGroup is null || (LodGroup.LevelFor(camera) is >= 0 and var level && (LodLevels & 1 << level) != 0);

    internal Mesh? TakeMesh() => MeshToDraw;

    /// <summary>Brings what the picture knows of the renderer up to date. False when it shows nothing.</summary>
    internal bool Look(ref RendererSight sight)
    {
        var mesh = MeshToDraw;
        if (mesh is not { IsDestroyed: false }) return false;
        if (ReferenceEquals(sight.Mesh, mesh) && sight.PlaceVersion == Transform.Version && sight.MeshChanges == mesh.Changes && IsSteady)
            return true;
        var matrix = DrawMatrix;
        sight.Set(mesh, matrix, LocalBounds.Transformed(matrix), Transform.Version);
        return true;
    }

    internal override void RunningChanged(bool running) => Doors.Graphics.Renderers.Set(this, running);

    private bool Owns(Material? material) => material is null || Array.IndexOf(_ownMaterials, material) >= 0;

    private Material?[] OwnCopies() => Array.ConvertAll(SharedMaterials, material => Owns(material) ? material : material!.Clone());
}

/// <summary>Shows a mesh.</summary>
public sealed partial class MeshRenderer : Renderer
{
    /// <summary>The mesh; shared by all who hold it.</summary>
    [Copied] public Mesh? Mesh;

    public MeshRenderer() => IsSteady = true;

    public override Bounds LocalBounds => Mesh?.Bounds ?? default;

    protected override Mesh? MeshToDraw => Mesh;
}
