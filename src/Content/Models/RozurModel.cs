using Orvel.Content.Materials;

namespace Orvel.Content.Models;

/// <summary>The beast on wheels: horns, a spiky back, a jaw full of harmless teeth, and hot coals under it.</summary>
internal static class RozurModel
{
    private static readonly CarFrame s_frame = new(0.065f, 0.072f, 0.1245f, 0.155f, -0.155f);
    private static readonly Color s_dark = Color.FromHex("#3A1F4A");

    public static SceneObject Build(CarSkin skin, float detail)
    {
        var body = new ModelBuilder(ToyMaterials.Plastic) { Color = skin.Body, Detail = detail };
        AddBody(body, skin);
        AddHead(body, skin);
        AddPlaces(body);
        return s_frame.Build("Rozur", body, skin, detail);
    }

    private static void AddBody(ModelBuilder body, CarSkin skin)
    {
        body.Box(0.17f, 0.045f, 0.32f, 0.012f).At(0f, 0.062f, -0.01f).Paint(skin.Glow, Palette.Sun).Of(ToyMaterials.Glow);
        body.Pillow(0.22f, 0.12f, 0.42f, 0.055f).At(0f, 0.145f, -0.03f).Arch(0.02f);
        body.Pillow(0.09f, 0.06f, 0.17f, 0.028f).At(0.125f, 0.15f, 0.15f).MirrorX();
        body.Pillow(0.09f, 0.065f, 0.18f, 0.03f).At(0.125f, 0.158f, -0.155f).MirrorX();
        // Spikes along the back, the largest in the middle.
        for (var i = 0; i < 4; i++)
        {
            var size = i is 1 or 2 ? 1f : 0.78f;
            body.Cone(0.034f * size, 0.008f, 0.085f * size, 0.004f, 7).Turn(-22f, 0f, 0f).At(0f, 0.215f + 0.012f * size, 0f - i * 0.07f).Paint(skin.Trim);
        }

        body.Cone(0.045f, 0.012f, 0.08f, 0.006f, 8).Turn(-100f, 0f, 0f).At(0f, 0.15f, -0.23f).Paint(skin.Trim);
        body.Box(0.045f, 0.028f, 0.024f, 0.008f).At(0.085f, 0.14f, -0.225f).MirrorX().Paint(skin.Glow).Of(ToyMaterials.Glow);
    }

    private static void AddHead(ModelBuilder body, CarSkin skin)
    {
        body.Pillow(0.2f, 0.085f, 0.13f, 0.036f).At(0f, 0.165f, 0.175f);
        body.Pillow(0.215f, 0.04f, 0.12f, 0.018f).At(0f, 0.075f, 0.19f);
        body.Cone(0.014f, 0.005f, 0.036f, 0.003f, 6).At(-0.075f, 0.107f, 0.232f).Repeat(5, 0.0375f, 0f, 0f).Paint(Palette.Cream);
        body.Ball(0.038f, 12).Stretch(1f, 1.1f, 0.7f).At(0.05f, 0.222f, 0.165f).MirrorX().Paint(Color.White);
        body.Ball(0.019f, 8).Stretch(1f, 1.15f, 0.6f).At(0.044f, 0.226f, 0.186f).MirrorX().Paint(s_dark);
        body.Ball(0.012f, 6).At(0.035f, 0.175f, 0.238f).MirrorX().Paint(skin.Glow).Of(ToyMaterials.Glow);
        body.Bar(0.02f, [new(0.085f, 0.2f, 0.13f), new(0.125f, 0.235f, 0.125f), new(0.135f, 0.285f, 0.16f)], 0.35f, 7, 3).MirrorX().Paint(Palette.Cream);
    }

    private static void AddPlaces(ModelBuilder body) => body
        .Place("Driver", 0f, 0.2f, 0.05f)
        .Place("Exhaust", 0f, 0.08f, -0.25f, 0f, 180f)
        .Place("HeadlightLeft", -0.06f, 0.13f, 0.25f).Place("HeadlightRight", 0.06f, 0.13f, 0.25f)
        .Place("TaillightLeft", -0.085f, 0.14f, -0.24f, 0f, 180f).Place("TaillightRight", 0.085f, 0.14f, -0.24f, 0f, 180f);
}
