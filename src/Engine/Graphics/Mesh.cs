namespace Orvel.Engine;

/// <summary>How a mesh turns towards each camera that draws it.</summary>
public enum MeshFacing
{
    /// <summary>Not at all: a solid.</summary>
    None,

    /// <summary>
    /// Flat pieces that face the camera: vertices are the pieces' middles, normals lead from there to each corner, x along the
    /// camera's right, y along its up.
    /// </summary>
    Camera,

    /// <summary>
    /// Ribbons that show their broad side: vertices lie on the ribbon's middle line; normals point along the line, as long as half its width, and
    /// backwards for the other border.
    /// </summary>
    Ribbon,
}

/// <summary>A solid or a flat shape made of triangles, which are seen from the side where their corners run clockwise.</summary>
public sealed class Mesh : EngineObject
{
    private Bounds _bounds;
    private int _boundsVersion = -1;

    public Vector3[] Vertices = [];
    public Vector3[] Normals = [];
    public Vector2[] UVs = [];

    /// <summary>One colour a vertex, or empty for white.</summary>
    public Color[] Colors = [];

    /// <summary>The corners of the triangles, a list for each material slot.</summary>
    public int[][] Triangles = [[]];

    /// <summary>How many vertices count; -1 for all. Lets shapes that change every frame reuse their arrays.</summary>
    public int VertexCount = -1;

    /// <summary>How many entries of the first list of triangles count; -1 for all.</summary>
    public int IndexCount = -1;

    /// <summary>Lets each camera see particles and lines from their front, also two cameras at once.</summary>
    public MeshFacing Facing;

    /// <summary>Goes up with each <see cref="Apply"/>, so that the picture back end knows when to upload.</summary>
    public int Version { get; private set; }

    /// <summary>The box around all vertices, in the mesh's own space.</summary>
    public Bounds Bounds
    {
        get
        {
            if (_boundsVersion == Version) return _bounds;
            _boundsVersion = Version;
            return _bounds = Measure();
        }
        set
        {
            _bounds = value;
            _boundsVersion = Version;
            Changes++;
        }
    }

    /// <summary>Goes up when vertices or bounds change.</summary>
    internal int Changes { get; private set; }

    /// <summary>What the picture back end keeps for this mesh.</summary>
    internal IDisposable? DeviceCopy { get; set; }

    /// <summary>Tells that arrays or their contents changed.</summary>
    public void Apply()
    {
        Version++;
        Changes++;
    }

    /// <summary>A copy with vertices of its own.</summary>
    public Mesh Clone() => new()
    {
        Name = Name,
        Vertices = [.. Vertices],
        Normals = [.. Normals],
        UVs = [.. UVs],
        Colors = [.. Colors],
        Triangles = Array.ConvertAll(Triangles, static slot => (int[])slot.Clone()),
        VertexCount = VertexCount,
        IndexCount = IndexCount,
        Facing = Facing,
    };

    protected override void OnDestroy() => FreeDeviceCopy();

    internal void FreeDeviceCopy()
    {
        DeviceCopy?.Dispose();
        DeviceCopy = null;
    }

    private Bounds Measure() => Bounds.Around(Vertices.AsSpan(0, VertexCount < 0 ? Vertices.Length : VertexCount));
}
