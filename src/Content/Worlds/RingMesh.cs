namespace Orvel.Content.Worlds;

/// <summary>Builds what runs round an oval: floor, walls, stands. Steps are given as (outwards, height) and look to the inside and upwards.</summary>
internal sealed class RingMesh(float radiusX, float radiusZ, int sides)
{
    /// <summary>How many sides of the oval one colour takes before the next has its turn.</summary>
    public const int SidesPerColor = 2;

    private readonly List<Vector3> _vertices = [];
    private readonly List<Vector3> _normals = [];
    private readonly List<Color> _colors = [];
    private readonly List<List<int>> _triangles = [];

    /// <summary>A place of the oval, moved outwards; the share goes round once from 0 to 1, beginning at +z towards +x.</summary>
    public static Vector3 PointAt(float radiusX, float radiusZ, float share, float outwards, float height)
    {
        var (sin, cos) = MathF.SinCos(share * MathF.Tau);
        return new Vector3(sin * (radiusX + outwards), height, cos * (radiusZ + outwards));
    }

    /// <summary>A band of one colour, or of several that take turns round the oval.</summary>
    public RingMesh Add(int slot, Vector2 from, Vector2 to, params ReadOnlySpan<Color> colors)
    {
        while (_triangles.Count <= slot) _triangles.Add([]);
        var way = (to - from).Normalized();
        for (var side = 0; side < sides; side++)
        {
            var color = colors[side / SidesPerColor % colors.Length];
            AddQuad(_triangles[slot], side, from, to, new Vector2(-way.Y, way.X), color, color);
        }

        return this;
    }

    /// <summary>A band whose colour changes from one border to the other.</summary>
    public RingMesh AddGradient(Vector2 from, Vector2 to, Color fromColor, Color toColor)
    {
        if (_triangles.Count == 0) _triangles.Add([]);
        for (var side = 0; side < sides; side++) AddQuad(_triangles[0], side, from, to, -Vector2.UnitX, fromColor, toColor);
        return this;
    }

    public Mesh Build(string name)
    {
        var mesh = new Mesh { Name = name, Vertices = [.. _vertices], Normals = [.. _normals], Colors = [.. _colors], UVs = new Vector2[_vertices.Count] };
        mesh.Triangles = _triangles.ConvertAll(static slot => slot.ToArray()).ToArray();
        mesh.Apply();
        return mesh;
    }

    private void AddQuad(List<int> triangles, int side, Vector2 from, Vector2 to, Vector2 facing, Color fromColor, Color toColor)
    {
        var first = _vertices.Count;
        for (var corner = 0; corner < 4; corner++)
        {
            var share = (side + corner / 2) / (float)sides;
            var point = corner % 2 == 0 ? from : to;
            _vertices.Add(PointAt(radiusX, radiusZ, share, point.X, point.Y));
            var outwards = PointAt(1f, 1f, share, 0f, 0f);
            _normals.Add(outwards * facing.X + new Vector3(0f, facing.Y, 0f));
            _colors.Add(corner % 2 == 0 ? fromColor : toColor);
        }

        triangles.AddRange([first, first + 1, first + 3, first, first + 3, first + 2]);
    }
}
