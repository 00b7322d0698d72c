using Orvel.Content.Templates;

namespace Orvel.Content.Race;

/// <summary>Flat meshes and short words for laying out the race's interface.</summary>
internal static class RaceShapes
{
    private const int Segments = 48;

    public static Material Flat(Color colour) => new(Shader.Find("Engine/Sprite")!) { Color = colour };

    public static MeshRenderer Add(string name, Mesh mesh, Material material, Transform parent)
    {
        var renderer = Widgets.AddPart(name, parent).Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial, renderer.CastsShadow) = (mesh, material, false);
        return renderer;
    }

    /// <summary>One colour over the whole screen.</summary>
    public static MeshRenderer AddSheet(string name, Color colour, float depth, Transform parent) => Add(name, Quad(new Vector2(1400f, 800f)), Flat(colour), parent).At(0f, 0f, depth);

    public static Mesh Quad(Vector2 size)
    {
        var (x, y) = (size.X / 2f, size.Y / 2f);
        var mesh = new Mesh { Name = "Quad", Vertices = [new(-x, -y, 0f), new(-x, y, 0f), new(x, y, 0f), new(x, -y, 0f)], UVs = [new(0f, 0f), new(0f, 1f), new(1f, 1f), new(1f, 0f)] };
        mesh.Triangles = [[0, 1, 2, 0, 2, 3]];
        mesh.Apply();
        return mesh;
    }

    /// <summary>The rim of the picture, clear towards its middle.</summary>
    public static Mesh Frame() => Ring(new Vector2(520f, 330f), new Vector2(980f, 560f), 0.15f, 1f);

    /// <summary>Between two ellipses; u goes round, v outwards.</summary>
    public static Mesh Ring(Vector2 inner, Vector2 outer, float innerAlpha, float outerAlpha)
    {
        var mesh = new Mesh { Name = "Ring", Vertices = new Vector3[2 * Segments + 2], UVs = new Vector2[2 * Segments + 2], Colors = new Color[2 * Segments + 2] };
        var triangles = new List<int>();
        for (var i = 0; i < mesh.Vertices.Length; i++)
        {
            var (around, isOuter) = (i / 2 / (float)Segments, i % 2 == 1);
            mesh.Vertices[i] = new Vector3(new Vector2(MathF.Cos(around * MathF.Tau), MathF.Sin(around * MathF.Tau)) * (isOuter ? outer : inner), 0f);
            (mesh.UVs[i], mesh.Colors[i]) = (new Vector2(around, isOuter ? 0.97f : 0.03f), Color.White.WithAlpha(isOuter ? outerAlpha : innerAlpha));
            if (i >= 2) triangles.AddRange([i - 2, i - 1, i]);
        }

        mesh.Triangles = [[.. triangles]];
        mesh.Apply();
        return mesh;
    }

    public static SceneObject At(this SceneObject thing, float x, float y, float depth = -1f) => thing.Transform.At(x, y, depth).SceneObject;

    public static T At<T>(this T thing, float x, float y, float depth = -1f) where T : Component
    {
        thing.Transform.LocalPosition = new Vector3(x, y, depth);
        return thing;
    }

    public static T Scaled<T>(this T thing, float size) where T : Component
    {
        thing.Transform.LocalScale = new Vector3(size, size, 1f);
        return thing;
    }

    public static T Hidden<T>(this T thing) where T : Component
    {
        thing.SceneObject.SetActive(false);
        return thing;
    }

    /// <summary>A holder for other things.</summary>
    public static Transform AddGroup(this Transform parent, string name, float x = 0f, float y = 0f, float depth = -1f) => Widgets.AddPart(name, parent).Transform.At(x, y, depth);

    /// <summary>Makes it bounce in whenever it is switched on.</summary>
    public static T Popping<T>(this T thing) where T : Component
    {
        thing.SceneObject.Add<Popping>();
        return thing;
    }

    public static TextMesh AddLetters(this Transform parent, string name, string text, float size, Color? colour = null)
    {
        var letters = Widgets.AddPart(name, parent).Add<TextMesh>();
        (letters.Text, letters.CharacterSize, letters.Anchor) = (text, size, TextAnchor.MiddleCenter);
        (letters.Color, letters.OutlineColor) = (colour ?? Palette.Cream, Palette.Night);
        return letters;
    }
}
