namespace Orvel.Content.Worlds;

/// <summary>Many small people of a few triangles each, in one mesh. The alpha of their colour is their own moment to hop.</summary>
internal sealed class CrowdMesh
{
    private static readonly Color[] s_shirts = [Palette.Sky, Palette.Pink, Palette.Orange, Color.FromHex("#5CF0C0"), Palette.Purple, Palette.Sun, Palette.Red, Palette.Cream];
    private static readonly Color[] s_faces = [Color.FromHex("#F7C49A"), Color.FromHex("#C98A5C"), Color.FromHex("#8A5A3C"), Color.FromHex("#FFDDB8")];

    private static readonly Color s_eyes = Color.FromHex("#1B1A4A");

    // Half outlines from below to above, as (half width, height); rounder ones for those who are seen from near.
    private static readonly Vector2[] s_body = [new(0.13f, 0f), new(0.17f, 0.2f), new(0.1f, 0.33f)];
    private static readonly Vector2[] s_head = [new(0.05f, 0.3f), new(0.115f, 0.39f), new(0.1f, 0.5f), new(0.04f, 0.55f)];
    private static readonly Vector2[] s_roundBody = [new(0.15f, 0f), new(0.175f, 0.12f), new(0.165f, 0.22f), new(0.125f, 0.295f), new(0.05f, 0.33f)];
    private static readonly Vector2[] s_roundHead = [new(0.03f, 0.3f), new(0.085f, 0.33f), new(0.12f, 0.4f), new(0.12f, 0.46f), new(0.085f, 0.53f), new(0.03f, 0.56f)];

    private static readonly Vector2[] s_eye = [new(0.008f, 0.41f), new(0.019f, 0.437f), new(0.008f, 0.465f)];
    private static readonly Vector2[] s_smile = [new(0.018f, 0.35f), new(0.045f, 0.375f)];
    private static readonly Vector2[] s_pennant = [new(0.36f, 0f), new(0.3f, 0.22f), new(0.02f, 0.75f)];

    private readonly List<Vector3> _vertices = [];
    private readonly List<Vector2> _uvs = [];
    private readonly List<Color> _colors = [];
    private readonly List<int> _triangles = [];
    private readonly RandomSource _random = new(7);

    /// <summary>Adds a person who looks to the middle of the stadium.</summary>
    /// <param name="dim">How much of their colours is left in the evening light, 0 to 1.</param>
    /// <param name="isNear">Rounder, and with a face.</param>
    public void Add(Vector3 place, float size, float dim, bool isNear)
    {
        var right = Vector3.Cross(Vector3.UnitY, -place.WithY(0f)).Normalized() * size;
        var moment = _random.Value;
        AddShape(isNear ? s_roundBody : s_body, place, right, size, Evening(s_shirts[_random.Range(0, s_shirts.Length)], dim), moment);
        // Heads stand a little before shirts.
        AddShape(isNear ? s_roundHead : s_head, place - place.WithY(0f).Normalized() * 0.02f, right, size, Evening(s_faces[_random.Range(0, s_faces.Length)], dim), moment);
        if (isNear) AddFace(place - place.WithY(0f).Normalized() * 0.04f, right, size, moment);
    }

    private void AddFace(Vector3 place, Vector3 right, float size, float moment)
    {
        foreach (var side in (ReadOnlySpan<float>)[-0.045f, 0.045f])
            AddShape(s_eye, place + right * side, right, size, s_eyes, moment);
        AddShape(s_smile, place, right, size, s_eyes, moment);
    }

    /// <summary>Adds a fat little flag with its point up.</summary>
    public void AddPennant(Vector3 place, float size)
    {
        var right = Vector3.Cross(Vector3.UnitY, -place.WithY(0f)).Normalized() * size;
        AddShape(s_pennant, place, right, size, s_shirts[_random.Range(0, s_shirts.Length - 1)], _random.Value);
    }

    public Mesh Build()
    {
        var mesh = new Mesh { Name = "Crowd", Vertices = [.. _vertices], Normals = new Vector3[_vertices.Count], UVs = [.. _uvs], Colors = [.. _colors], Triangles = [[.. _triangles]] };
        Array.Fill(mesh.Normals, Vector3.UnitY);
        mesh.Apply();
        return mesh;
    }

    // The light of the evening is violet; mixed with plain blue, faces would turn grey.
    private static Color Evening(Color color, float dim) => new(color.R * dim * 1.1f, color.G * dim * 0.86f, MathF.Min(1f, color.B * (dim + 0.1f) + 0.08f));

    private void AddShape(Vector2[] half, Vector3 place, Vector3 right, float size, Color color, float moment)
    {
        var first = _vertices.Count;
        foreach (var point in half)
        {
            _vertices.Add(place - right * point.X + new Vector3(0f, point.Y * size, 0f));
            _vertices.Add(place + right * point.X + new Vector3(0f, point.Y * size, 0f));
        }

        for (var i = first; i < _vertices.Count; i++)
        {
            _uvs.Add(Vector2.UnitX);
            _colors.Add(color.WithAlpha(moment));
        }

        for (var row = first; row + 3 < _vertices.Count; row += 2) _triangles.AddRange([row, row + 2, row + 3, row, row + 3, row + 1]);
    }
}
