using Orvel.Content.Toys;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;
using static Orvel.Content.Toys.ToyFigures;

namespace Orvel.Content.Decorations;

/// <summary>A dragon who looks out of a crater, flaps his wings and puffs smoke rings.</summary>
internal sealed class DragonHead : Toy
{
    private static readonly (string Name, float Side)[] s_wings = [("LeftWing", -1f), ("RightWing", 1f)];

    protected override void Shape(ModelBuilder model)
    {
        model.Cone(0.9f, 0.62f, 0.26f, 0f, 12).Hard().At(0f, 0.13f, 0.1f).Paint(DarkBasalt, Basalt);
        model.Cone(0.44f, 0.3f, 0.6f, 0f, 12).At(0f, 0.5f, 0.2f).Paint(Dragons.DarkScales, Dragons.Scales);
        if (!model.IsCoarse) model.Thorn(0.56f, 0.04f, 12).At(0f, 0.265f, 0.1f).Paint(Orange, Sun).Of(Neon);
        model.Child("Head", 0f, 0.95f, 0.05f).DragonFace(1f);
        foreach (var (name, side) in s_wings) model.Child(name, side * 0.3f, 0.5f, 0.4f).Wing(side * 0.75f).Paint(Orange, Sun);
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Rock("Head", new Vector3(4f, 16f, 0f), 4.5f);
        visual.Stream("Nose", "SmokeRings");
        foreach (var (name, side) in s_wings) visual.AddWingFlap(name, side);
    }
}
