namespace Orvel.Engine;

/// <summary>Puts several meshes into one, each at its own place. Their materials become one.</summary>
public sealed class MeshCombiner
{
    private readonly List<Vector3> _vertices = [];
    private readonly List<Vector3> _normals = [];
    private readonly List<Vector2> _uvs = [];
    private readonly List<Color> _colors = [];
    private readonly List<int> _triangles = [];

    /// <summary>Adds a mesh with a matrix that leads from its space into the new one's.</summary>
    public void Add(Mesh mesh, Matrix4x4 place)
    {
        var first = _vertices.Count;
        var isMirrored = place.GetDeterminant() < 0f;
        Matrix4x4.Invert(place, out var inverse);
        var normalPlace = Matrix4x4.Transpose(inverse);
        for (var i = 0; i < mesh.Vertices.Length; i++)
        {
            _vertices.Add(Vector3.Transform(mesh.Vertices[i], place));
            _normals.Add(Vector3.TransformNormal(ValueAt(mesh.Normals, i, Vector3.UnitY), normalPlace).Normalized());
            _uvs.Add(ValueAt(mesh.UVs, i, Vector2.Zero));
            _colors.Add(ValueAt(mesh.Colors, i, Color.White));
        }

        foreach (var slot in mesh.Triangles)
            for (var i = 0; i + 2 < slot.Length; i += 3)
                _triangles.AddRange([first + slot[i], first + slot[isMirrored ? i + 2 : i + 1], first + slot[isMirrored ? i + 1 : i + 2]]);
    }

    public Mesh Build(string name)
    {
        var mesh = new Mesh
        {
            Name = name,
            Vertices = [.. _vertices],
            Normals = [.. _normals],
            UVs = [.. _uvs],
            Colors = [.. _colors],
            Triangles = [[.. _triangles]],
        };
        mesh.Apply();
        return mesh;
    }

    private static T ValueAt<T>(T[] values, int place, T missing) => place < values.Length ? values[place] : missing;
}
