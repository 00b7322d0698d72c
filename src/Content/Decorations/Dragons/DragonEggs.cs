using Orvel.Content.Toys;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;
using static Orvel.Content.Toys.ToyFigures;

namespace Orvel.Content.Decorations;

/// <summary>Three eggs in a nest: one wobbles, and out of another a baby peeps.</summary>
internal sealed class DragonEggs : Toy
{
    protected override void Shape(ModelBuilder model)
    {
        model.Cone(0.42f, 0.5f, 0.13f, 0f, 12).Standing().Paint(DarkSandstone, Sandstone);
        Egg(model.Child("Wobbler", -0.25f, 0.1f, 0.12f), Sky);
        Egg(model.Child("Sleeper", 0.24f, 0.1f, 0.17f), Pink);
        model.Cone(0.14f, 0.21f, 0.18f, 0f, 10).At(0.02f, 0.2f, -0.22f).Paint(Sun, Cream);
        var baby = model.Child("Baby", 0.02f, 0.38f, -0.22f);
        if (model.IsCoarse) return;
        baby.Ball(0.17f, 16).Paint(Dragons.Scales, Orange);
        baby.Stare(0.075f, 0.04f, -0.14f, 0.075f);
        baby.Thorn(0.045f, 0.12f).Turn(0f, 0f, -20f).At(0.08f, 0.12f, 0f).MirrorX().Paint(Cream);
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Hum(StadiumAudioEvents.eEventType.START_HATCHLING);
        visual.Rock("Wobbler", new Vector3(4f, 0f, 13f), 0.7f);
        visual.Bob("Baby", new Vector3(0f, 0.045f, 0f), 2.6f);
        visual.Rock("Baby", new Vector3(0f, 25f, 0f), 3.7f);
    }

    private static void Egg(ModelBuilder model, Color colour)
    {
        model.Ball(0.23f, 12).Stretch(1f, 1.2f, 1f).Taper(0.7f, 0.7f).At(0f, 0.25f, 0f).Paint(colour, Color.Lerp(colour, Color.White, 0.5f));
        if (model.IsFine) model.Spot(0.055f, 7).At(0f, 0.26f, -0.2f).RepeatRound(4).Paint(Sun).Of(Neon);
    }
}
