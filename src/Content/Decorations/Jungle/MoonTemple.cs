using Orvel.Content.Toys;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;

namespace Orvel.Content.Decorations;

/// <summary>A stepped temple with glowing doors and stairs, over which a moon sails among stars.</summary>
internal sealed class MoonTemple : Toy
{
    protected override void Shape(ModelBuilder model)
    {
        for (var i = 0; i < 3; i++)
        {
            float width = 1.75f - i * 0.42f, foot = i * 0.22f;
            if (model.IsCoarse)
            {
                model.Box(width, 0.22f, width, 0f).Taper(0.93f, 0.93f).At(0f, foot + 0.11f, 0f).Paint(Purple, Pale);
                continue;
            }

            model.Box(width, 0.2f, width, 0f).Taper(0.93f, 0.93f).At(0f, foot + 0.1f, 0f).Paint(Purple, Color.Lerp(Purple, Pale, 0.3f));
            model.Box(width, 0.08f, width, model.FineBevel(0.025f)).At(0f, foot + 0.18f, 0f).Paint(Pale);
        }

        AddStairs(model);
        model.Box(0.6f, 0.4f, 0.6f, model.FineBevel(0.03f)).At(0f, 0.86f, 0f).Paint(Purple, Pale);
        model.Box(0.84f, 0.16f, 0.84f, model.FineBevel(0.03f)).Taper(0.6f, 0.6f).At(0f, 1.13f, 0f).Paint(Pink);
        var sky = model.Child("Sky", 0f, 1.55f, 0f);
        sky.Plate(Outline.Path("M4 -9C-12 -12 -14 11 3 10C7 9.5 9 7 10 5C0 8 -4 -4 4 -9Z", 0.034f, model.IsFine ? 6 : 3),
            0.14f, model.FineBevel(0.03f)).Paint(Sun, Cream).Of(Neon);
        var stars = model.Child("Stars", 0f, 1.35f, 0f);
        if (model.IsCoarse) return;
        model.Box(0.26f, 0.3f, 0.04f, 0f).At(0f, 0.82f, -0.3f).RepeatRound(4).Paint(Orange, Sun).Of(Neon);
        model.Lamp(0.72f, 0.33f, 0.72f, 0.11f, Sky).RepeatRound(4).Paint(Sky, Color.Lerp(Sky, Color.White, 0.6f));
        stars.Star(0.11f).At(0f, 0f, 0.66f).RepeatRound(3);
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Hum(StadiumAudioEvents.eEventType.START_OWL);
        visual.Bob("Sky", new Vector3(0f, 0.05f, 0f), 3f);
        visual.Rock("Sky", new Vector3(0f, 30f, 8f), 5f);
        visual.Spin("Stars", new Vector3(0f, 40f, 0f));
    }

    private static void AddStairs(ModelBuilder model)
    {
        if (model.IsCoarse)
        {
            model.Wedge(0.34f, 0.66f, 0.62f, 0f).At(0f, 0.33f, -0.69f).RepeatRound(4).Paint(Sky, Cream).Of(Neon);
            return;
        }

        // Higher than the tiers, because two surfaces in one plane would flicker.
        const float Rise = 0.115f, Run = 0.103f;
        const int Steps = 6;
        for (var i = 0; i < Steps; i++)
        {
            var colour = Color.Lerp(Sky, Cream, i / (Steps - 1f));
            var depth = (Steps - i) * Run;
            model.Box(0.34f, Rise, depth, 0f).At(0f, (i + 0.5f) * Rise, -0.38f - depth / 2f)
                .RepeatRound(4).Paint(Color.Lerp(colour, RoyalBlue, 0.6f), colour).Of(Neon);
        }
    }
}
