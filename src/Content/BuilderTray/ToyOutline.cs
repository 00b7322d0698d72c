namespace Orvel.Content.BuilderTray;

/// <summary>Draws a dark line round a toy as it is seen from the front, so that it stands out from its pale tile.</summary>
internal static class ToyOutline
{
    private const float Width = 3f;

    // Corners nearer than a step to each other count as one.
    private const float StepsPerUnit = 8f;

    private static readonly PerEngine<Material> s_ink =
        new(static () => new Material(Shader.Find("Engine/Sprite")!) { Name = "Outline", Color = Palette.Night });

    /// <summary>Adds the line as a flat mesh, which belongs behind the toy.</summary>
    public static SceneObject Add(SceneObject toy, Transform parent)
    {
        List<Vector3> corners = [];
        List<int> triangles = [];
        foreach (var (from, to) in Borders(toy, parent))
        {
            var along = (to - from).Normalized() * Width;
            var across = new Vector2(-along.Y, along.X);
            var first = corners.Count;
            foreach (var corner in (ReadOnlySpan<Vector2>)[from - along, from + across, to + across, to + along, to - across, from - across])
                corners.Add(new Vector3(corner, 0f));
            for (var i = 1; i < 5; i++) triangles.AddRange(first, first + i, first + i + 1);
        }

        var line = new SceneObject("Outline", parent) { Layer = toy.Layer }.Add<MeshRenderer>();
        line.Mesh = new Mesh { Name = "Outline", Vertices = [.. corners], UVs = new Vector2[corners.Count], Triangles = [[.. triangles]] };
        line.Mesh.Apply();
        line.SharedMaterial = s_ink.Value;
        line.CastsShadow = false;
        return line.SceneObject;
    }

    // An edge between two triangles that both face the viewer is walked once in each direction; what is left over is a border.
    private static HashSet<(Vector2 From, Vector2 To)> Borders(SceneObject toy, Transform space)
    {
        HashSet<(Vector2, Vector2)> borders = [];
        foreach (var part in toy.GetAllInChildren<MeshRenderer>())
        {
            if (part.Mesh is not { } mesh) continue;
            var toSpace = part.Transform.ToWorld * space.ToLocal;
            var points =
                Array.ConvertAll(mesh.Vertices, vertex => Vector2.Round(Vector3.Transform(vertex, toSpace).XY() * StepsPerUnit) / StepsPerUnit);
            foreach (var corners in mesh.Triangles)
                for (var i = 0; i + 2 < corners.Length; i += 3) Walk(points[corners[i]], points[corners[i + 1]], points[corners[i + 2]]);
        }

        return borders;

        void Walk(Vector2 a, Vector2 b, Vector2 c)
        {
            if ((b.X - a.X) * (c.Y - a.Y) >= (b.Y - a.Y) * (c.X - a.X)) return;
            foreach (var (from, to) in (ReadOnlySpan<(Vector2, Vector2)>)[(a, b), (b, c), (c, a)])
                if (!borders.Remove((to, from))) borders.Add((from, to));
        }
    }
}
