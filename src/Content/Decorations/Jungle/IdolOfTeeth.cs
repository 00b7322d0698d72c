using Orvel.Content.Toys;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;
using static Orvel.Content.Toys.ToyFigures;

namespace Orvel.Content.Decorations;

/// <summary>A head with a crown of feathers and far too many teeth, which shakes with laughter.</summary>
internal sealed class IdolOfTeeth : Toy
{
    protected override void Shape(ModelBuilder model)
    {
        var slab = model.IsFine ? model.Pillow(0.9f, 0.2f, 0.8f, 0.06f) : model.Box(0.9f, 0.2f, 0.8f, 0f);
        slab.Standing().Paint(DarkJade, Jade);
        var head = model.Child("Head", 0f, 0.2f, 0f);
        var stone = model.IsFine ? head.Pillow(0.8f, 0.78f, 0.64f, 0.14f) : head.Box(0.8f, 0.78f, 0.64f, 0.09f);
        stone.Standing().Paint(DarkSandstone, Sandstone);
        head.Box(0.84f, 0.12f, 0.44f, model.FineBevel(0.03f)).At(0f, 0.74f, 0.12f).Paint(DarkJade, Jade);
        head.Stare(0.18f, 0.57f, -0.33f, 0.14f);
        head.Grin(0.68f, 0.27f).At(0f, 0.36f, -0.32f).Paint(Color.FromHex("#7A1030"));
        if (model.IsCoarse) head.Box(0.54f, 0.13f, 0.08f, 0f).At(0f, 0.3f, -0.33f).Paint(Color.White).Of(Neon);
        else
        {
            head.Box(0.13f, 0.14f, 0.08f, 0f).At(-0.225f, 0.29f, -0.33f).Repeat(3, 0.15f, 0f, 0f).Paint(Color.White).Of(Neon);
            head.Box(0.13f, 0.14f, 0.08f, 0f).At(0.225f, 0.29f, -0.33f).Paint(Sun).Of(Neon);
            head.Box(0.12f, 0.3f, 0.2f, model.FineBevel(0.03f)).At(0.44f, 0.42f, 0f).MirrorX().Paint(Orange, Sun);
            head.Box(0.14f, 0.16f, 0.14f, model.FineBevel(0.03f)).Taper(0.6f, 0.4f).At(0f, 0.46f, -0.34f).Paint(DarkSandstone, Sandstone);
        }

        var crown = head.Child("Crown", 0f, 0.72f, 0f);
        Color[] feathers = model.IsCoarse ? [Red] : [Sky, Lime, Red, Lime, Sky];
        for (var i = 0; i < feathers.Length; i++)
        {
            var side = i - feathers.Length / 2;
            crown.Plate([new(0f, -0.1f), new(0.12f, 0.3f), new(0f, 0.48f), new(-0.12f, 0.3f)], 0.12f - 0.02f * Math.Abs(side), 0f)
                .Turn(0f, 0f, -22f * side).At(0.07f * side, 0f, 0f).Paint(Color.Lerp(feathers[i], Night, 0.3f), feathers[i]);
        }
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Hum(StadiumAudioEvents.eEventType.START_CHUCKLING);
        var laughter = visual.Add<ThreeHeadedTotemEffectsHandler>();
        laughter.m_MiddleHeadTransform = visual.Part("Head").Transform;
        laughter.m_TopHeadTransform = visual.Part("Crown").Transform;
    }
}
