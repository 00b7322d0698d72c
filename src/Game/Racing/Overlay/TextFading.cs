namespace Orvel.Racing.Races;

internal static class TextFading
{
    /// <summary>Fades letters together with their outline.</summary>
    public static void SetAlpha(this TextMesh text, float alpha) => (text.Color, text.OutlineColor) = (text.Color.WithAlpha(alpha), text.OutlineColor.WithAlpha(alpha));
}
