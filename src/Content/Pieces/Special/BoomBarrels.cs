using Orvel.Content.Materials;
using Orvel.Content.Pieces.Building;
using Orvel.Content.Toys;

namespace Orvel.Content.Pieces.Special;

/// <summary>Three red barrels on the road, which go boom and toss the car ahead. Two signs wag a warning.</summary>
internal sealed class BoomBarrels() : ObstacleToy<TrackObstacleComponent>(RacingAudioEvents.eEventType.BOOM_BARREL)
{
    private static readonly (string Name, float X, float Y)[] s_barrels = [("Left", -0.18f, 0.68f), ("Right", 0.18f, 0.68f), ("Top", 0f, 1.04f)];

    protected override void Shape(ModelBuilder model)
    {
        var barrel = new ModelBuilder(ToyMaterials.Toy) { Detail = model.Detail };
        barrel.Lathe([new(0.135f, -0.18f), new(0.175f, -0.07f), new(0.175f, 0.07f), new(0.135f, 0.18f), new(0f, 0.18f)], 0f, 14).Paint(Palette.Red);
        barrel.Plate(Outline.Star(model.IsCoarse ? 3 : 6, 0.11f, 0.06f), 0.37f, 0f).Paint(Palette.Sun).Of(ToyMaterials.Neon);
        foreach (var (name, x, y) in s_barrels) model.Child(name, x, y, 0f, barrel);
        if (model.IsCoarse) return;
        model.Pillar(ToyParts.Roadside, 0f, 1f, 0.07f).MirrorX().Paint(Palette.Lime);
        var sign = new ModelBuilder(ToyMaterials.Neon) { Detail = model.Detail };
        sign.Plate(Outline.Star(7, 0.22f, 0.14f), 0.08f, model.FineBevel(0.02f)).Paint(Palette.Orange, Palette.Sun);
        model.Child("LeftSign", -ToyParts.Roadside, 1.12f, 0f, sign);
        model.Child("RightSign", ToyParts.Roadside, 1.12f, 0f, sign);
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Rock("LeftSign", new Vector3(0f, 0f, 20f), 0.9f);
        visual.Rock("RightSign", new Vector3(0f, 0f, 20f), 0.9f, 0.5f);
        var boom = visual.AddGroup().Strike<ExplosiveKnockedOutEffect>(new(0f, 0.7f, 0f), new(0.9f, 0.4f, 0.4f));
        (boom.m_LaunchMultiplier, boom.m_LaunchDuration, boom.m_UpToForwardRatio) = (22f, 0.2f, 0.45f);
        (boom.m_ParticleEffectName, boom.m_BreakablePieces) = ("ExplosionParticle", visual.AddBreakable(Array.ConvertAll(s_barrels, static barrel => barrel.Name)));
        // Barrels that are gone toss nobody.
        boom.m_BreakablePieces.m_HiddenOnBreak.Add(boom.SceneObject);
    }
}
