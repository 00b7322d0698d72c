namespace Orvel.Content.Tests;

internal static class ColorLight
{
    /// <summary>How much light a colour gives, from 0 to 1. What changes by a tenth again and again flashes.</summary>
    public static float Luminance(this Color color)
    {
        return 0.2126f * Linear(color.R) + 0.7152f * Linear(color.G) + 0.0722f * Linear(color.B);

        static float Linear(float level) => MathF.Pow(level, 2.2f);
    }
}
