using System.Globalization;

namespace Orvel.Sprites.AtlasBuilder;

/// <summary>A page that was built: the percent of it that stayed empty, and its size in pixels.</summary>
public sealed record AtlasBuilderResolutionAtlas(float Wastage, int Width, int Height)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Width} x {Height}, {Wastage:F2}% of wastage");
}
