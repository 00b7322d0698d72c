using Orvel.Content.Toys;

namespace Orvel.Content.Pieces.Special;

/// <summary>The two trestles under a grind rail, with a lamp at each end of their beams.</summary>
internal sealed class RailPosts : PieceToy
{
    protected override void Shape(ModelBuilder model)
    {
        const float Z = 0.48f, Beam = 0.64f;
        model.Box(1f, 0.12f, 0.2f, 0.035f).At(0f, Beam, Z).MirrorZ().Paint(Palette.Sun);
        model.Pillar(0.44f, Z, Beam + 0.12f, 0.095f).MirrorX().MirrorZ().Paint(Palette.Red, Palette.Orange);
        if (!model.IsCoarse) model.Dome(0.105f, 12).At(0.44f, Beam + 0.16f, Z).MirrorX().MirrorZ().Paint(Palette.Cream).Of(Materials.ToyMaterials.Neon);
    }
}
