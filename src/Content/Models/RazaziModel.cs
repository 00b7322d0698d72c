using Orvel.Content.Materials;

namespace Orvel.Content.Models;

/// <summary>The bruiser: broad and low, with a big chin, a bull bar like a grin, and a bolt of lightning on its bonnet.</summary>
internal static class RazaziModel
{
    private static readonly CarFrame s_frame = new(0.06f, 0.065f, 0.1245f, 0.165f, -0.16f);
    private static readonly Color s_glass = Color.FromHex("#1B2A78");
    private static readonly Color s_dark = Color.FromHex("#232860");

    public static SceneObject Build(CarSkin skin, float detail)
    {
        var body = new ModelBuilder(ToyMaterials.Plastic) { Color = skin.Body, Detail = detail };
        AddBody(body, skin);
        AddFace(body, skin);
        AddLamps(body, skin);
        AddPlaces(body);
        return s_frame.Build("Razazi", body, skin, detail);
    }

    private static void AddBody(ModelBuilder body, CarSkin skin)
    {
        body.Box(0.19f, 0.05f, 0.46f, 0.015f).At(0f, 0.065f, 0f).Paint(s_dark);
        body.Profile(
            [new(-0.235f, 0.075f), new(-0.25f, 0.165f), new(-0.12f, 0.175f), new(0.1f, 0.17f), new(0.225f, 0.145f), new(0.246f, 0.1f), new(0.235f, 0.055f)],
            0.25f, 0.028f);
        body.Profile([new(-0.18f, 0.16f), new(-0.135f, 0.238f), new(0.005f, 0.242f), new(0.085f, 0.16f)], 0.2f, 0.025f).Paint(s_glass);
        body.Pillow(0.2f, 0.035f, 0.15f, 0.016f).At(0f, 0.246f, -0.065f);
        // Mudguards as broad as shoulders.
        body.Pillow(0.085f, 0.055f, 0.17f, 0.025f).At(0.1275f, 0.142f, 0.165f).MirrorX();
        body.Pillow(0.085f, 0.06f, 0.18f, 0.025f).At(0.1275f, 0.15f, -0.16f).MirrorX();
        body.Plate(Outline.Path("M10 0 L0 55 L35 50 L20 100 L75 35 L40 40 L55 0 Z", 0.00135f), 0.024f, 0.006f)
            .Turn(84f, 0f, 0f).At(0f, 0.172f, 0.155f).Paint(skin.Trim);
    }

    private static void AddFace(ModelBuilder body, CarSkin skin)
    {
        // Eyes in the windscreen; the brows make it bold, not angry.
        body.Ball(0.036f, 12).Stretch(1f, 1.1f, 0.45f).Turn(-43f, 0f, 0f).At(0.043f, 0.204f, 0.05f).MirrorX().Paint(Color.White);
        body.Ball(0.018f, 8).Stretch(1f, 1.15f, 0.5f).Turn(-43f, 0f, 0f).At(0.036f, 0.211f, 0.065f).MirrorX().Paint(s_dark);
        // The chin, and the bull bar as a grin over it.
        body.Pillow(0.27f, 0.06f, 0.06f, 0.025f).At(0f, 0.06f, 0.232f);
        body.Bar(0.0135f, [new(-0.115f, 0.135f, 0.243f), new(-0.08f, 0.092f, 0.257f), new(0f, 0.078f, 0.262f), new(0.08f, 0.092f, 0.257f), new(0.115f, 0.135f, 0.243f)], 1f, 6, 2)
            .Paint(skin.Trim);
    }

    private static void AddLamps(ModelBuilder body, CarSkin skin)
    {
        body.Ball(0.024f, 10).Stretch(1f, 1f, 0.6f).At(0.075f, 0.13f, 0.244f).MirrorX().Paint(Palette.Cream).Of(ToyMaterials.Glow);
        body.Box(0.032f, 0.024f, 0.03f, 0.008f).At(-0.06f, 0.271f, -0.02f).Repeat(4, 0.04f, 0f, 0f).Paint(skin.Trim).Of(ToyMaterials.Glow);
        body.Box(0.07f, 0.032f, 0.024f, 0.008f).At(0.075f, 0.14f, -0.25f).MirrorX().Paint(skin.Glow).Of(ToyMaterials.Glow);
        body.Cylinder(0.024f, 0.05f, 0.006f, 10).AlongZ().At(0.055f, 0.09f, -0.24f).MirrorX().Paint(Palette.Cream);
    }

    private static void AddPlaces(ModelBuilder body) => body
        .Place("Driver", 0f, 0.2f, -0.04f)
        .Place("Exhaust", 0f, 0.09f, -0.285f, 0f, 180f)
        .Place("HeadlightLeft", -0.075f, 0.13f, 0.26f).Place("HeadlightRight", 0.075f, 0.13f, 0.26f)
        .Place("TaillightLeft", -0.09f, 0.14f, -0.265f, 0f, 180f).Place("TaillightRight", 0.09f, 0.14f, -0.265f, 0f, 180f);
}
