using Orvel.Content.Toys;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;

namespace Orvel.Content.Decorations;

/// <summary>A fat bolt of lightning in a hoop, round which little stars run.</summary>
internal sealed class SparkSign() : NeonSign(Purple)
{
    protected override void Draw(ModelBuilder sign)
    {
        sign.Ring(0.42f, 0.12f, 20, 6).AlongZ().Paint(Sky).Of(Neon);
        sign.Flash(0.98f, 0.2f);
        var stars = sign.Child("Stars", 0f, 0f, 0f);
        if (!sign.IsCoarse)
            stars.Plate(Outline.Star(5, 0.13f, 0.065f), 0.16f, 0f).At(0f, 0.43f, 0f).RepeatAbout(3, Vector3.UnitZ).Paint(Pink).Of(Neon);
    }

    protected override void Rig(SceneObject visual)
    {
        base.Rig(visual);
        visual.Spin("Stars", new Vector3(0f, 0f, 110f));
    }
}
