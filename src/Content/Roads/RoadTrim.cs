namespace Orvel.Content.Roads;

/// <summary>The colours that set a road apart: its glowing edges, and the stripe underneath that loops show.</summary>
public sealed record RoadTrim(string Name, Color Edge, Color Stripe)
{
    public static readonly RoadTrim Plain = new("Plain", Palette.Sky, Palette.Purple);

    /// <summary>The light ground of a kerb's stripes.</summary>
    public static readonly RoadTrim Kerb = new("Kerb", Palette.Cream, Palette.Purple);

    public Color EdgeTop => Color.Lerp(Edge, Color.White, 0.45f);
}
