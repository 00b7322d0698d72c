using Orvel.Content.Materials;

namespace Orvel.Content.Models;

/// <summary>The space racer: a pointed nose, a small dome with eyes behind it, tall fins and a reactor that glows.</summary>
internal static class DizuModel
{
    private static readonly CarFrame s_frame = new(0.062f, 0.066f, 0.12f, 0.135f, -0.15f);
    private static readonly Color s_glass = Color.FromHex("#2E9BEA");
    private static readonly Color s_glassTop = Color.FromHex("#8FDCFF");
    private static readonly Color s_dark = Color.FromHex("#241C5E");

    public static SceneObject Build(CarSkin skin, float detail)
    {
        var body = new ModelBuilder(ToyMaterials.Plastic) { Color = skin.Body, Detail = detail };
        AddHull(body, skin);
        AddFace(body);
        AddReactor(body, skin);
        AddPlaces(body);
        return s_frame.Build("Dizu", body, skin, detail);
    }

    private static void AddHull(ModelBuilder body, CarSkin skin)
    {
        body.Lathe([new(0.06f, -0.23f), new(0.088f, -0.17f), new(0.095f, -0.03f), new(0.08f, 0.09f), new(0.045f, 0.2f), new(0.02f, 0.245f)], 0.008f, 12)
            .Stretch(1.1f, 1f, 0.72f).Smooth(70f).AlongZ().At(0f, 0.105f, 0f);
        body.Ball(0.032f, 10).Stretch(1f, 0.85f, 1.25f).At(0f, 0.105f, 0.235f).Paint(skin.Trim);
        // Wheels sit in pods on short wings.
        body.Pillow(0.078f, 0.05f, 0.16f, 0.024f).At(0.121f, 0.12f, 0.135f).MirrorX();
        body.Pillow(0.078f, 0.055f, 0.17f, 0.025f).At(0.121f, 0.122f, -0.15f).MirrorX();
        body.Box(0.2f, 0.03f, 0.3f, 0.012f).At(0f, 0.085f, 0f).Paint(s_dark);
        // Fins, with tips of another colour.
        body.Profile([new(-0.255f, 0.13f), new(-0.265f, 0.225f), new(-0.205f, 0.225f), new(-0.07f, 0.135f)], 0.026f, 0.01f).At(0.121f, 0f, 0f).MirrorX();
        body.Box(0.034f, 0.03f, 0.08f, 0.01f).At(0.121f, 0.232f, -0.23f).MirrorX().Paint(skin.Trim);
    }

    private static void AddFace(ModelBuilder body)
    {
        body.Ball(0.062f, 12).Stretch(1f, 0.95f, 1.3f).At(0f, 0.165f, 0.01f).Paint(s_glass, s_glassTop);
        body.Ball(0.027f, 10).Stretch(0.9f, 1.15f, 0.5f).Turn(-30f, 0f, 0f).At(0.026f, 0.185f, 0.07f).MirrorX().Paint(Color.White);
        body.Ball(0.014f, 8).Stretch(1f, 1.2f, 0.6f).Turn(-30f, 0f, 0f).At(0.023f, 0.188f, 0.082f).MirrorX().Paint(s_dark);
    }

    private static void AddReactor(ModelBuilder body, CarSkin skin)
    {
        body.Tube(0.068f, 0.045f, 0.05f, 0.01f, 12).AlongZ().At(0f, 0.11f, -0.245f).Paint(skin.Trim);
        body.Ball(0.05f, 10).Stretch(1f, 1f, 0.6f).At(0f, 0.11f, -0.242f).Paint(skin.Glow, Color.White).Of(ToyMaterials.Glow);
        body.Box(0.024f, 0.024f, 0.2f, 0.006f).At(0.101f, 0.115f, -0.008f).MirrorX().Paint(skin.Glow).Of(ToyMaterials.Glow);
        body.Ball(0.02f, 8).At(0.121f, 0.122f, 0.21f).MirrorX().Paint(Palette.Cream).Of(ToyMaterials.Glow);
        body.Box(0.05f, 0.028f, 0.024f, 0.006f).At(0.121f, 0.122f, -0.232f).MirrorX().Paint(skin.Glow).Of(ToyMaterials.Glow);
    }

    private static void AddPlaces(ModelBuilder body) => body
        .Place("Driver", 0f, 0.165f, 0f)
        .Place("Exhaust", 0f, 0.11f, -0.275f, 0f, 180f)
        .Place("HeadlightLeft", -0.121f, 0.122f, 0.225f).Place("HeadlightRight", 0.121f, 0.122f, 0.225f)
        .Place("TaillightLeft", -0.121f, 0.122f, -0.245f, 0f, 180f).Place("TaillightRight", 0.121f, 0.122f, -0.245f, 0f, 180f);
}
