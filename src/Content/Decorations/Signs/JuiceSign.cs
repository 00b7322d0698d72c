using Orvel.Content.Toys;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;

namespace Orvel.Content.Decorations;

/// <summary>A laughing bottle of juice with a straw; bubbles and stars blink round it by turns.</summary>
internal sealed class JuiceSign() : NeonSign(Orange)
{
    protected override void Draw(ModelBuilder sign)
    {
        Vector2[] bottle = sign.IsCoarse
            ? [new(0.27f, -0.5f), new(0.27f, 0.05f), new(0.08f, 0.35f)]
            : [new(0.23f, -0.5f), new(0.29f, -0.4f), new(0.28f, 0.02f), new(0.11f, 0.24f), new(0.12f, 0.38f)];
        sign.Lathe(bottle, 0f, sign.IsCoarse ? 23 : 16).Smooth(70f).Paint(Color.FromHex("#FF6A1E"), Sun).Of(Neon);
        sign.Bar(0.04f, [new(0f, 0.3f, 0f), new(0.03f, 0.54f, 0f), new(0.24f, 0.6f, 0f)], 1f, 6, 1).Paint(Pink).Of(Neon);
        sign.Stare(0.11f, -0.08f, -0.26f, 0.1f);
        var bubbles = sign.Child("Bubbles", 0f, 0f, 0f);
        var stars = sign.Child("Stars", 0f, 0f, 0f);
        if (sign.IsCoarse) return;
        sign.Grin(0.22f, 0.12f, 0.1f).At(0f, -0.24f, -0.25f);
        bubbles.Ball(0.09f, sign.IsFine ? 10 : 8).At(0.4f, 0.2f, 0f).MirrorX().Paint(Lime).Of(Neon);
        var star = stars.Plate(Outline.Star(4, 0.16f, 0.06f), 0.06f, 0f).At(0.38f, 0.32f, 0f).Paint(Cream).Of(Neon);
        if (sign.IsFine) star.MirrorX();
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Hum(StadiumAudioEvents.eEventType.START_NEON_SIGN);
        visual.Rock("Sign", new Vector3(0f, 10f, 9f), 2f);
        var blink = visual.Add<NeonSponsorLightJuiceEffectsHandler>();
        blink.m_DefaultState = visual.Part("Bubbles");
        blink.m_ActiveState = visual.Part("Stars");
    }
}
