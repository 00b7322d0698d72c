using Orvel.Content.Loading;
using Orvel.Content.Templates;

namespace Orvel.Content.Race;

/// <summary>The rings and letters of the race's interface.</summary>
internal static class RaceShapes
{
    private const int Segments = 48;

    /// <summary>The rim of the picture, clear towards its middle.</summary>
    public static MeshRenderer AddRim(this Transform parent, string name, Material material) =>
        parent.AddRing(name, material, (new Vector2(520f, 330f), 0.15f), (new Vector2(980f, 560f), 1f));

    /// <summary>Between two ellipses; u goes round, v outwards.</summary>
    public static MeshRenderer AddRing(
        this Transform parent, string name, Material material, (Vector2 Radii, float Alpha) inner, (Vector2 Radii, float Alpha) outer) =>
        FlatShapes.Sheet(name, parent, material, 2, Segments + 1, (row, column) =>
        {
            var around = column / (float)Segments;
            var (radii, alpha) = row == 0 ? inner : outer;
            return (new Vector2(MathF.Cos(around * MathF.Tau), MathF.Sin(around * MathF.Tau)) * radii,
                new Vector2(around, row == 0 ? 0.03f : 0.97f), Color.White.WithAlpha(alpha));
        }).InInterface();

    /// <summary>Makes it bounce in whenever it is switched on.</summary>
    public static T Popping<T>(this T thing) where T : Component
    {
        thing.SceneObject.Add<Popping>();
        return thing;
    }

    public static TextMesh AddLetters(this Transform parent, string name, string text, float size, Color? colour = null)
    {
        var letters = Widgets.AddPart(name, parent).Add<TextMesh>();
        letters.Text = text;
        letters.CharacterSize = size;
        letters.Anchor = TextAnchor.MiddleCenter;
        letters.Color = colour ?? Palette.Cream;
        letters.OutlineColor = Palette.Night;
        return letters;
    }
}
