using Orvel.Content.Toys;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;
using static Orvel.Content.Toys.ToyFigures;

namespace Orvel.Content.Decorations;

/// <summary>A stone frog on a cliff, from under whom gold pours into a pool where coins dance. It shimmers from yellow to amber.</summary>
internal sealed class GoldenFall : Toy
{
    protected override void Shape(ModelBuilder model)
    {
        AddCliff(model);
        model.Dome(0.44f, 14).Stretch(1.1f, 1f, 0.8f).At(0f, 0.92f, 0.16f).Paint(DarkJade, Jade);
        model.Stare(0.2f, 1.36f, -0.02f, 0.14f);
        var pool = model.Child("Pool", 0f, 0f, -0.14f).Place("Splash", 0f, 0.1f, -0.12f);
        var water = model.IsFine ? pool.Lathe([new(0.9f, 0f), new(0.85f, 0.06f), new(0f, 0.16f)], 0f, 18).Smooth(80f) : pool.Thorn(0.9f, 0.16f, 14);
        water.Stretch(1f, 1f, 0.46f).Paint(Orange, Sun).Of(Neon);
        var fall = model.Child("Fall", 0f, 0f, -0.12f);
        var coins = model.Child("Coins", 0f, 0.55f, -0.3f);
        if (model.IsCoarse)
        {
            fall.Thorn(0.26f, 1.3f).Paint(Orange, Sun).Of(Neon);
            return;
        }

        Vector2[] arc = [new(0.05f, 0f), new(-0.22f, 0f), new(-0.2f, 0.6f), new(-0.1f, 0.88f), new(0.1f, 0.96f)];
        fall.Profile(arc, 0.66f, model.FineBevel(0.04f)).Taper(0.65f, 1f).Smooth(50f).Paint(Color.FromHex("#FFA010"), Sun).Of(Neon);
        fall.Profile(arc, 0.1f, 0f).Stretch(1f, 0.98f, 1.15f).Lean(-0.06f, 0f)
            .At(0.16f, 0f, 0f).MirrorX().Paint(Cream, Color.FromHex("#FFF3B0")).Of(Neon);
        model.Grin(0.44f, 0.13f, 0.1f).Turn(18f, 0f, 0f).At(0f, 1.16f, -0.12f).Paint(Red);
        coins.Spot(0.13f, coins.Round(0.13f)).At(0.56f, 0f, 0f).MirrorX().Paint(Orange, Sun).Of(Neon);
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Bob("Coins", new Vector3(0f, 0.16f, 0f), 0.9f);
        visual.Hum(StadiumAudioEvents.eEventType.START_COIN_WATERFALL);
        var gold = visual.Add<FountainEffectsHandler>();
        var fall = visual.Part("Fall");
        gold.m_Colors = [Color.White, Color.FromHex("#FFC890")];
        gold.m_WaterScaling = [fall.Transform];
        gold.m_WaterSplashParticleAnchor = visual.Part("Splash").Transform;
        gold.m_OpaqueWaterMeshRenderers = fall.GetAllInChildren<MeshRenderer>(true);
        gold.m_LiquidBottomMeshRenderers = visual.Part("Pool").GetAllInChildren<MeshRenderer>(true);
    }

    private static void AddCliff(ModelBuilder model)
    {
        if (model.IsCoarse)
        {
            model.Cone(0.62f, 0.36f, 0.95f, 0f, 9).Stretch(1f, 1f, 0.55f).Hard().At(0f, 0.475f, 0.18f).Paint(RoyalBlue, Pale);
            model.Cone(0.34f, 0.18f, 0.5f, 0f, 7).Hard().At(0.64f, 0.25f, 0.14f).MirrorX().Paint(RoyalBlue, Pale);
            return;
        }

        // Layers in two colours, because next to the road one large rock would be a plain wall.
        for (var i = 0; i < 3; i++) Rock(model, 0.62f - i * 0.085f, 0.42f, 12, i == 1).Stretch(1f, 1f, 0.55f).At(0f, i * 0.32f, 0.18f);
        Rock(model, 0.34f, 0.28f, 8, false).At(0.64f, 0f, 0.14f).MirrorX();
        Rock(model, 0.25f, 0.26f, 8, true).At(0.6f, 0.24f, 0.18f).MirrorX();
    }

    private static ModelPart Rock(ModelBuilder model, float radius, float height, int sides, bool isPale)
    {
        Vector2[] profile = model.IsFine
            ? [new(radius, 0f), new(radius * 0.97f, height * 0.7f), new(radius * 0.82f, height)]
            : [new(radius, 0f), new(radius * 0.86f, height)];
        var rock = model.Lathe(profile, 0f, model.IsFine ? sides : sides - 2).Smooth(60f);
        return isPale
            ? rock.Paint(Color.Lerp(Pale, Sky, 0.35f), Pale)
            : rock.Paint(Color.Lerp(RoyalBlue, Dusk, 0.35f), Color.Lerp(RoyalBlue, Pale, 0.5f));
    }
}
