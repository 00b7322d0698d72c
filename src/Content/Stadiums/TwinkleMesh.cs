namespace Orvel.Content.Stadiums;

/// <summary>Four-pointed lights that face every camera, each with its own moment to shine.</summary>
internal sealed class TwinkleMesh(RandomSource random)
{
    private readonly List<Vector3> _vertices = [];
    private readonly List<Vector3> _corners = [];
    private readonly List<Vector2> _uvs = [];
    private readonly List<Color> _colors = [];
    private readonly List<int> _triangles = [];

    public void Add(Vector3 place, float size, Color color)
    {
        var first = _vertices.Count;
        var moment = random.Value;
        foreach (var corner in (ReadOnlySpan<Vector2>)[-Vector2.UnitX, Vector2.UnitY, Vector2.UnitX, -Vector2.UnitY])
        {
            _vertices.Add(place);
            _corners.Add(new Vector3(corner * size, 0f));
            _uvs.Add(corner);
            _colors.Add(color.WithAlpha(moment));
        }

        _triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
    }

    public Mesh Build(string name)
    {
        var mesh = new Mesh
        {
            Name = name,
            Facing = MeshFacing.Camera,
            Vertices = [.. _vertices],
            Normals = [.. _corners],
            UVs = [.. _uvs],
            Colors = [.. _colors],
            Triangles = [[.. _triangles]],
        };
        mesh.Apply();
        return mesh;
    }
}
