using Orvel.Content.Toys;

namespace Orvel.Content.Pieces.Building;

/// <summary>Fire for toys that racers pass closely. It has more triangles than a <see cref="ToyFigures"/> blaze, and is rounder.</summary>
internal static class Flames
{
    /// <summary>A fat flame with a bent tip, which stands on its place. It needs a material that glows.</summary>
    public static ModelPart Flame(this ModelBuilder model, float radius, float height, int sides)
    {
        Vector3[] way = model.IsCoarse ? [new(0f, 0f, 0f), new(0.35f, 1f, 0f)]
            : model.IsFine ? [new(0f, 0f, 0f), new(-0.2f, 0.44f, 0f), new(-0.08f, 0.7f, 0f), new(0.24f, 0.87f, 0f), new(0.66f, 1f, 0f)]
            : [new(0f, 0f, 0f), new(-0.12f, 0.62f, 0f), new(0.6f, 1f, 0f)];
        return model.Bar(radius, Array.ConvertAll(way, point => point * new Vector3(radius, height, 0f)), 0f, sides, 1)
            .Smooth(80f).Paint(Color.FromHex("#FF4A1E"), Color.FromHex("#FFF06B"));
    }
}
