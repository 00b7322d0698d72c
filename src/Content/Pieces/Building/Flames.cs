namespace Orvel.Content.Pieces.Building;

/// <summary>Fire for toys that racers pass closely. It has more triangles than a <see cref="Toys.ToyFigures"/> blaze, and is rounder.</summary>
internal static class Flames
{
    /// <summary>A flame that stands on its place, round below and with a tip, as on a candle. It needs a material that glows.</summary>
    public static ModelPart Flame(this ModelBuilder model, float radius, float height, int sides)
    {
        Vector2[] outline = model.Detail switch
        {
            < 0.5f => [new(radius, 0f), new(0f, height)],
            < 1f => [new(radius * 0.7f, 0f), new(radius, height * 0.26f), new(0f, height)],
            _ =>
            [
                new(radius * 0.62f, 0f), new(radius, height * 0.2f), new(radius * 0.88f, height * 0.42f), new(radius * 0.42f, height * 0.74f),
                new(0f, height),
            ],
        };
        return model.Lathe(outline, 0f, sides).Smooth(80f).Lean(radius * 0.35f, 0f).Paint(Color.FromHex("#FF4A1E"), Color.FromHex("#FFF06B"));
    }
}
