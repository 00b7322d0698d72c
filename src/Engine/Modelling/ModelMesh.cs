namespace Orvel.Engine;

/// <summary>Turns parts into one mesh: shading directions, colours, texture points, a list of triangles for each material.</summary>
internal sealed class ModelMesh
{
    // Bevels count so little that the sides beside them keep their own direction up to the edge.
    private const float BevelWeight = 1e-4f;
    private const float BevelAngle = 80f;

    private readonly List<Vector3> _vertices = [];
    private readonly List<Vector3> _normals = [];
    private readonly List<Vector2> _uvs = [];
    private readonly List<Color> _colors = [];
    private readonly List<Material?> _materials = [];
    private readonly List<List<int>> _triangles = [];

    public ModelShade Creases { get; } = new();

    public Material?[] Materials => [.. _materials];

    /// <summary>Adds the parts at all their places. What lies inside another part is never seen, and left out.</summary>
    public void Add(List<ModelPart> parts)
    {
        List<PlacedPart> all = [];
        foreach (var part in parts)
        {
            var placed = Matrix4x4.CreateFromQuaternion(part.Rotation) * Matrix4x4.CreateTranslation(part.Position);
            foreach (var copy in part.Copies) all.Add(new PlacedPart(part, placed * copy));
        }

        foreach (var placed in all) Add(placed, all.FindAll(other => other.MayHide(placed)));
    }

    public static bool IsNothing(Vector3 area) => area.LengthSquared() < 1e-16f;

    public Mesh Build(string name)
    {
        var mesh = new Mesh { Name = name, Vertices = [.. _vertices], Normals = [.. _normals], UVs = [.. _uvs], Colors = [.. _colors] };
        mesh.Triangles = new int[Math.Max(1, _triangles.Count)][];
        mesh.Triangles[0] = [];
        for (var i = 0; i < _triangles.Count; i++) mesh.Triangles[i] = [.. _triangles[i]];
        mesh.Apply();
        return mesh;
    }

    private void Add(PlacedPart placed, List<PlacedPart> covers)
    {
        var part = placed.Part;
        var points = placed.Points;
        var areas = placed.Areas;
        var isMirrored = placed.IsMirrored;
        var faces = part.Solid.Sides;
        var sidesOf = FindSides(points.Count, faces);
        var known = new Dictionary<(int, Vector3), int>();
        var cut = new List<(int A, int B, int C)>();
        var triangles = TrianglesOf(part.Material);
        var firstNew = _vertices.Count;
        for (var i = 0; i < faces.Count; i++)
        {
            if (IsNothing(areas[i])) continue;
            cut.Clear();
            PolygonCutter.Cut(faces[i].Corners, points, isMirrored ? -areas[i] : areas[i], cut);
            foreach (var (a, b, c) in cut)
            {
                if (covers.Exists(cover => cover.Hides(points[a], points[b], points[c]))) continue;
                triangles.Add(Vertex(a, i));
                triangles.Add(Vertex(isMirrored ? c : b, i));
                triangles.Add(Vertex(isMirrored ? b : c, i));
            }
        }

        Colour(placed, firstNew);
        // Lamps have no shade.
        Creases.Add(part.Solid, placed.Place, firstNew, part.Material?.GetFloat("_Glow") > 0f ? firstNew : _vertices.Count);

        int Vertex(int point, int face)
        {
            var normal = Shade(faces, areas, sidesOf[point], face, part.SmoothAngle);
            var key = (point, new Vector3(MathF.Round(normal.X, 2), MathF.Round(normal.Y, 2), MathF.Round(normal.Z, 2)));
            if (known.TryGetValue(key, out var vertex)) return vertex;
            known.Add(key, vertex = _vertices.Count);
            _vertices.Add(points[point]);
            _normals.Add(normal);
            _uvs.Add(part.TexturePoint ?? TexturePoint(points[point], normal));
            return vertex;
        }
    }

    private static List<int>[] FindSides(int pointCount, List<Side> faces)
    {
        var sidesOf = new List<int>[pointCount];
        for (var i = 0; i < pointCount; i++) sidesOf[i] = [];
        for (var i = 0; i < faces.Count; i++)
            foreach (var corner in faces[i].Corners) sidesOf[corner].Add(i);
        return sidesOf;
    }

    private static Vector3 Shade(List<Side> faces, Vector3[] areas, List<int> sides, int face, float smoothAngle)
    {
        var own = Vector3.Normalize(areas[face]);
        var sum = own * 1e-9f;
        foreach (var side in sides)
        {
            var length = areas[side].Length();
            var isRound = smoothAngle > 0f && (faces[face].IsBevel || faces[side].IsBevel);
            var limit = MathF.Cos((isRound ? BevelAngle : smoothAngle) * Numbers.DegreesToRadians) - 1e-4f;
            if (length < 1e-8f || Vector3.Dot(own, areas[side] / length) < limit) continue;
            sum += areas[side] * (faces[side].IsBevel ? BevelWeight : 1f);
        }

        return Vector3.Normalize(sum);
    }

    // One unit of the world shows the texture once, seen from the side that the surface looks to.
    private static Vector2 TexturePoint(Vector3 point, Vector3 normal)
    {
        var size = Vector3.Abs(normal);
        if (size.Y >= size.X && size.Y >= size.Z) return new Vector2(point.X, point.Z);
        return size.X > size.Z ? new Vector2(point.Z, point.Y) : new Vector2(point.X, point.Y);
    }

    private void Colour(PlacedPart placed, int first)
    {
        var part = placed.Part;
        var lowest = placed.Box.Min.Y;
        var highest = placed.Box.Max.Y;
        for (var i = first; i < _vertices.Count; i++)
            _colors.Add(Color.Lerp(part.ColorBelow, part.ColorAbove, Numbers.InverseLerp(lowest, highest, _vertices[i].Y)));
    }

    private List<int> TrianglesOf(Material? material)
    {
        var slot = _materials.IndexOf(material);
        if (slot >= 0) return _triangles[slot];
        _materials.Add(material);
        _triangles.Add([]);
        return _triangles[^1];
    }
}
