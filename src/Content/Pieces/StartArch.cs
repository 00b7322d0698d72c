using Orvel.Content.Materials;

namespace Orvel.Content.Pieces;

/// <summary>The arch over the start: two fat posts, a chequered beam, a star on top.</summary>
internal static class StartArch
{
    private const float Z = 0.6f;
    private const float PostX = 0.64f;
    private const float Bottom = 0.4f;
    private const float BeamY = 2.55f;

    public static ModelBuilder Build()
    {
        var arch = new ModelBuilder(ToyMaterials.Plastic) { Color = Palette.Orange };
        arch.Pillow(0.22f, 0.16f, 0.3f, 0.05f).At(PostX, Bottom + 0.08f, Z).MirrorX().Paint(Palette.Purple);
        arch.Cylinder(0.1f, BeamY - Bottom, 0.02f, 10).At(PostX, (BeamY + Bottom) / 2f, Z).MirrorX().Paint(Palette.Orange, Palette.Sun).Of(ToyMaterials.Neon);
        arch.Ring(0.11f, 0.07f, 10, 6).At(PostX, 1.1f, Z).MirrorX().Paint(Palette.Sun).Of(ToyMaterials.Glow);
        arch.Ring(0.11f, 0.07f, 10, 6).At(PostX, 1.8f, Z).MirrorX().Paint(Palette.Sun).Of(ToyMaterials.Glow);
        arch.Box(1.62f, 0.4f, 0.16f, 0.05f).At(0f, BeamY, Z);
        for (var column = 0; column < 8; column++)
            for (var row = 0; row < 2; row++)
            {
                var color = (column + row) % 2 == 0 ? Palette.Cream : Palette.Night;
                arch.Box(0.16f, 0.14f, 0.2f, 0f).At((column - 3.5f) * 0.16f, BeamY + (row - 0.5f) * 0.14f, Z).Paint(color);
            }

        arch.Plate(Outline.Star(5, 0.3f, 0.15f), 0.14f, 0.03f).At(0f, BeamY + 0.36f, Z).Paint(Palette.Sun).Of(ToyMaterials.Glow);
        return arch;
    }
}
