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

    private bool _ownsMaterials;

    public Material? SharedMaterial
    {
        get => SharedMaterials.Length > 0 ? SharedMaterials[0] : null;
        set
        {
            if (SharedMaterials.Length == 0) SharedMaterials = [value];
            else SharedMaterials[0] = value;
            _ownsMaterials = false;
        }
    }

    /// <summary>The first material as a copy that only this renderer shows; made at the first request.</summary>
    public Material? Material
    {
        get => Materials.Length > 0 ? SharedMaterials[0] : null;
        set => SharedMaterial = value;
    }

    /// <summary>All materials as copies that only this renderer shows; made at the first request.</summary>
    public Material?[] Materials
    {
        get
        {
            if (_ownsMaterials) return SharedMaterials;
            _ownsMaterials = true;
            var own = new Material?[SharedMaterials.Length];
            for (var i = 0; i < own.Length; i++) own[i] = SharedMaterials[i]?.Clone();
            return SharedMaterials = own;
        }
    }

    /// <summary>The box around what is seen, in the renderer's own space; right at any time.</summary>
    public abstract Bounds LocalBounds { get; }

    /// <summary>The box around what is seen, in the world.</summary>
    public Bounds Bounds => LocalBounds.Transformed(DrawMatrix);

    /// <summary>The mesh to draw now; null for nothing. Called once a frame at most, before cameras draw.</summary>
    protected abstract Mesh? MeshToDraw { get; }

    /// <summary>Leads from the mesh's space into the world.</summary>
    protected virtual Matrix4x4 DrawMatrix => Transform.ToWorld;

    internal Mesh? TakeMesh() => MeshToDraw;

    internal Matrix4x4 TakeMatrix() => DrawMatrix;
}

/// <summary>Shows a mesh.</summary>
public sealed partial class MeshRenderer : Renderer
{
    /// <summary>The mesh; shared by all who hold it.</summary>
    [Copied] public Mesh? Mesh;

    public override Bounds LocalBounds => Mesh?.Bounds ?? default;

    protected override Mesh? MeshToDraw => Mesh;
}
