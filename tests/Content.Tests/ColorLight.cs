namespace Orvel.Content.Tests;

internal static class ColorLight
{
    /// <summary>How much light a colour gives, from 0 to 1. What changes by a tenth again and again flashes.</summary>
    public static float Luminance(this Color color) => 0.2126f * Linear(color.R) + 0.7152f * Linear(color.G) + 0.0722f * Linear(color.B);

    /// <summary>Whether a colour is such a strong red that it flashes however light it is.</summary>
    public static bool IsStrongRed(this Color color) => Linear(color.R) >= 0.8f * (Linear(color.R) + Linear(color.G) + Linear(color.B));

    private static float Linear(float level) => MathF.Pow(level, 2.2f);
}
