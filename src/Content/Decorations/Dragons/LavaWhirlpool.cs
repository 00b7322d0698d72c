using Orvel.Content.Toys;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;
using static Orvel.Content.Toys.ToyFigures;

namespace Orvel.Content.Decorations;

/// <summary>A pool of lava in a ring of rocks. It turns slowly, carries a rubber duck round, and spits stones.</summary>
internal sealed class LavaWhirlpool : Toy
{
    private const int Spouts = 3;

    public static SceneObject BuildRock()
    {
        var rock = new SceneObject("LavaRockVFX").Add<LavaRockVFX>();
        var stone = new ModelBuilder(Neon);
        stone.Ball(0.15f, 6).Hard().Paint(Red, Sun);
        rock.BigLavaRockRenderer = stone.Build("Rock", rock.Transform).Get<MeshRenderer>()!;
        rock.LavaRockExplosionParticle = Effects.DecorationEffects.LavaBurst(new SceneObject("Burst", rock.Transform).Add<ParticleSystem>());
        return rock.SceneObject;
    }

    protected override void Shape(ModelBuilder model)
    {
        model.Cylinder(0.86f, 0.12f, 0f, 20).Standing().Paint(Color.FromHex("#FF4A1E")).Of(Neon);
        model.Box(model.IsCoarse ? 0.8f : 0.54f, 0.26f, 0.26f, model.FineBevel(0.06f)).Taper(0.7f, 0.6f)
            .At(0f, 0.12f, 0.86f).RepeatRound(model.IsCoarse ? 7 : 11).Paint(DarkBasalt, Basalt);
        var whirl = model.Child("Whirl", 0f, 0.12f, 0f);
        Vector3[] arm = [new(0f, 0f, 0f), new(0.2f, 0f, 0.1f), new(0.2f, 0f, 0.38f), new(-0.14f, 0f, 0.58f), new(-0.58f, 0f, 0.4f)];
        whirl.Sweep([new(-0.16f, 0f), new(0.16f, 0f), new(0f, 0.05f)], arm, 0.3f, 3).RepeatRound(3).Paint(Orange, Sun).Of(Neon);
        for (var i = 0; i < Spouts; i++) model.Place($"Spout{i}", (i - 1) * 0.4f, 0.1f, i % 2 * 0.5f - 0.2f);
        var duck = whirl.Child("Duck", 0.4f, 0.08f, -0.15f);
        if (model.IsCoarse) return;
        duck.Ball(0.22f, 12).Stretch(1f, 0.8f, 1.25f).Paint(Sun).Of(Neon);
        duck.Ball(0.16f, 12).At(0f, 0.26f, -0.1f).Paint(Sun).Of(Neon);
        duck.Thorn(0.09f, 0.15f).Stretch(1f, 1f, 0.55f).Turn(-90f, 0f, 0f).At(0f, 0.21f, -0.22f).Paint(Orange);
        duck.Stare(0.065f, 0.31f, -0.23f, 0.06f);
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Hum(StadiumAudioEvents.eEventType.START_LAVA_BUBBLES);
        visual.Rock("Duck", new Vector3(12f, 0f, 8f), 1.4f);
        var whirl = visual.Add<LavaWhirlpoolAnimation>();
        whirl.m_AnimationAnchor = visual.Part("Whirl").Transform;
        for (var i = 0; i < Spouts; i++) whirl.m_LavaRockSpawnLocations.Add(visual.Part($"Spout{i}").Transform);
    }
}
