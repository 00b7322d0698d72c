using Orvel.Content.Toys;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;

namespace Orvel.Content.Decorations;

/// <summary>The game's name in two rows, with wheels for its round letters. It only sways, so that it can always be read.</summary>
internal sealed class NameSign() : NeonSign(Pink)
{
    // A letter is six units high and four wide.
    private const float Unit = 0.05f, Apart = 0.225f, Front = -0.08f;

    private static readonly (int Column, int Row, string Outline)[] s_letters =
    [
        (0, 0, "M0 0H4V1.5L1.8 4.5H4V6H0V4.5L2.2 1.5H0Z"), (3, 0, "M0 6V0H1.2L2 2L2.8 0H4V6H2.9V3.2L2 5L1.1 3.2V6Z"),
        (0, 1, "M0 0H1.4L2 3.4L2.6 0H4L2.8 6H1.2Z"), (1, 1, "M0 6L1.2 0H2.8L4 6H2.6L2 3.4L1.4 6Z"),
        (2, 1, "M0.3 0H1.8V4.5H3.9V6H0.3Z"), (3, 1, "M0 0H4V1.4H1.4V2.4H3.4V3.6H1.4V4.6H4V6H0Z"),
    ];

    protected override void Draw(ModelBuilder sign)
    {
        sign.Plate(Outline.Rounded(1.02f, 0.86f, 0.14f, sign.IsFine ? 3 : 1), 0.14f, sign.FineBevel(0.03f)).Paint(Color.FromHex("#3A1E9A"), Purple);
        sign.Star(0.14f).At(0f, 0.52f, 0f);
        if (sign.IsCoarse)
        {
            sign.Plate(Outline.Path(s_letters[0].Outline, 0.11f), 0.2f, 0f).Paint(Sun).Of(Neon);
            return;
        }

        foreach (var (column, row, outline) in s_letters)
            sign.Plate(Outline.Path(outline, Unit), 0.04f, 0f).At((column - 1.5f) * Apart, 0.18f - row * 0.36f, Front)
                .Paint(row == 0 ? Sun : Pink, row == 0 ? Sun : Cream).Of(Neon);
        sign.Spot(0.11f, 12).Stretch(1f, 1f, 1.4f).At(Apart / 2f, 0.18f, Front).MirrorX().Paint(Sun).Of(Neon);
        sign.Spot(0.04f, 8).Stretch(1f, 1f, 1.8f).At(Apart / 2f, 0.18f, Front - 0.02f).MirrorX().Paint(Night);
        sign.Flash(0.7f, 0.04f).At(0f, 0f, -Front);
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Hum(StadiumAudioEvents.eEventType.START_NEON_SIGN);
        visual.Rock("Sign", new Vector3(0f, 22f, 4f), 3.4f);
    }
}
