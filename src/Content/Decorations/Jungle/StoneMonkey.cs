using Orvel.Content.Toys;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;
using static Orvel.Content.Toys.ToyFigures;

namespace Orvel.Content.Decorations;

/// <summary>A monkey in a fez, who claps two golden cymbals and wags her head.</summary>
internal sealed class StoneMonkey : Toy
{
    private static readonly Color s_darkFur = Color.FromHex("#A04A2A"), s_fur = Color.FromHex("#E07A3A");

    protected override void Shape(ModelBuilder model)
    {
        Vector2[] body = model.IsFine
            ? [new(0.3f, 0f), new(0.37f, 0.1f), new(0.32f, 0.36f), new(0f, 0.86f)]
            : [new(0.36f, 0f), new(0.32f, 0.36f), new(0f, 0.86f)];
        model.Lathe(body, 0f, 12).Smooth(70f).Paint(s_darkFur, s_fur);
        var head = model.Child("Head", 0f, 0.86f, 0f);
        head.Ball(0.31f, model.IsFine ? 14 : 17).Stretch(1.1f, 0.95f, 1f).Paint(s_darkFur, s_fur);
        head.Spot(0.15f, head.Round(0.1f)).At(0.39f, 0.04f, 0f).MirrorX().Paint(Sandstone);
        if (!model.IsCoarse)
        {
            head.Stare(0.11f, 0.08f, -0.26f, 0.11f);
            head.Dome(0.2f, 10).Stretch(1.25f, 0.7f, 0.8f).Turn(-90f, 0f, 0f).At(0f, -0.12f, -0.18f).Paint(Sandstone, Cream);
            head.Grin(0.26f, 0.1f, 0.08f).At(0f, -0.11f, -0.285f);
            head.Cone(0.14f, 0.1f, 0.16f, 0f, 9).At(0f, 0.33f, 0f).Paint(Lime);
        }

        if (model.IsFine)
        {
            model.Dome(0.19f, 10).Stretch(1f, 0.4f, 1.15f).Turn(-80f, 0f, 0f).At(0f, 0.28f, -0.3f).Paint(Sandstone, Cream);
            Vector3[] tail = [new(0f, 0.1f, 0.25f), new(0.3f, 0.15f, 0.4f), new(0.44f, 0.45f, 0.36f), new(0.3f, 0.58f, 0.34f)];
            model.Bar(0.05f, tail, 0.7f, 6, 2).Paint(s_fur);
        }
        else if (!model.IsCoarse) model.Spot(0.15f, 14).Turn(6f, 0f, 0f).At(0f, 0.27f, -0.325f).Paint(Sandstone, Cream);

        foreach (var (name, side) in (ReadOnlySpan<(string, float)>)[("LeftArm", -1f), ("RightArm", 1f)])
        {
            var arm = model.Child(name, side * 0.24f, 0.46f, -0.04f);
            if (!model.IsCoarse) arm.Box(0.12f, 0.12f, 0.4f, model.FineBevel(0.03f)).At(0f, 0f, -0.16f).Paint(s_fur);
            arm.Thorn(0.21f, 0.09f, arm.Round(0.2f)).Turn(0f, 0f, -90f * side).Turn(0f, -25f * side, 0f)
                .At(-0.08f * side, -0.04f, -0.34f).Paint(Sun).Of(Neon);
        }
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Hum(StadiumAudioEvents.eEventType.START_CYMBALS);
        visual.Rock("LeftArm", new Vector3(0f, 25f, 0f), 0.6f);
        visual.Rock("RightArm", new Vector3(0f, 25f, 0f), 0.6f, 0.5f);
        visual.Rock("Head", new Vector3(0f, 0f, 10f), 1.2f);
    }
}
