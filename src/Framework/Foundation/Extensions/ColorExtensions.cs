namespace Orvel.Extensions;

public static class ColorExtensions
{
    /// <summary>Red, green and blue multiplied by alpha.</summary>
    public static Color Premultiply(this Color self) => new(self.R * self.A, self.G * self.A, self.B * self.A, self.A);
}

public static class Color32Extensions
{
    public static Color32 Invert(this Color32 self, bool includeAlpha = false) =>
        new((byte)~self.R, (byte)~self.G, (byte)~self.B, includeAlpha ? (byte)~self.A : self.A);
}
