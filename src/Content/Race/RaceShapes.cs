using Orvel.Content.Loading;
using Orvel.Content.Templates;

namespace Orvel.Content.Race;

/// <summary>Flat meshes and short words for laying out the race's interface.</summary>
internal static class RaceShapes
{
    private const int Segments = 48;

    public static Material Flat(Color colour) => new(Shader.Find("Engine/Sprite")!) { Color = colour };

    public static MeshRenderer AddQuad(this Transform parent, string name, Vector2 size, Material material) => InInterface(FlatShapes.Quad(name, parent, material, size));

    /// <summary>One colour over the whole screen.</summary>
    public static MeshRenderer AddCover(this Transform parent, string name, Color colour, float depth) => parent.AddQuad(name, new Vector2(1400f, 800f), Flat(colour)).At(0f, 0f, depth);

    /// <summary>The rim of the picture, clear towards its middle.</summary>
    public static MeshRenderer AddRim(this Transform parent, string name, Material material) => parent.AddRing(name, material, (new Vector2(520f, 330f), 0.15f), (new Vector2(980f, 560f), 1f));

    /// <summary>Between two ellipses; u goes round, v outwards.</summary>
    public static MeshRenderer AddRing(this Transform parent, string name, Material material, (Vector2 Radii, float Alpha) inner, (Vector2 Radii, float Alpha) outer) =>
        InInterface(FlatShapes.Sheet(name, parent, material, 2, Segments + 1, (row, column) =>
        {
            var (around, (radii, alpha)) = (column / (float)Segments, row == 0 ? inner : outer);
            return (new Vector2(MathF.Cos(around * MathF.Tau), MathF.Sin(around * MathF.Tau)) * radii, new Vector2(around, row == 0 ? 0.03f : 0.97f), Color.White.WithAlpha(alpha));
        }));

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

    private static MeshRenderer InInterface(MeshRenderer shape)
    {
        (shape.SceneObject.Layer, shape.CastsShadow) = (Layers.Find("UI"), false);
        return shape.At(0f, 0f);
    }
}
