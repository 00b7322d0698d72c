using Orvel.Content.Materials;

namespace Orvel.Content.Worlds;

/// <summary>Stars, bolts and wheels on every other panel of the stadium's wall.</summary>
internal static class StadiumSigns
{
    private const int Count = 12;

    private static readonly Color s_color = Color.Lerp(Palette.Sun, Palette.Floor, 0.15f);

    public static ModelBuilder Build(float radiusX, float radiusZ, float height)
    {
        Vector2[][] shapes = [Outline.Star(5, 0.2f, 0.1f), Outline.Path("M10 0 L0 55 L35 50 L20 100 L75 35 L40 40 L55 0 Z", 0.0036f), Outline.Gear(8, 0.17f, 0.12f)];
        var signs = new ModelBuilder(ToyMaterials.Neon) { Color = s_color };
        for (var i = 0; i < Count; i++)
        {
            var place = RingMesh.PointAt(radiusX, radiusZ, (i + 0.25f) / Count, -0.03f, height);
            // Across the wall, which is an oval.
            var inwards = new Vector3(-place.X / (radiusX * radiusX), 0f, -place.Z / (radiusZ * radiusZ));
            signs.Plate(shapes[i % shapes.Length], 0.04f, 0f).Turn(0f, MathF.Atan2(inwards.X, inwards.Z) * Numbers.RadiansToDegrees, 0f).At(place.X, place.Y, place.Z);
        }

        return signs;
    }
}
