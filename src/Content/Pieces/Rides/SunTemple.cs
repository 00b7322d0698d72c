using Orvel.Content.Pieces.Building;
using Orvel.Content.Toys;
using static Orvel.Content.Assets.GridObjectTemplates;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;
using static Orvel.Content.Toys.ToyFigures;

namespace Orvel.Content.Pieces.Rides;

/// <summary>Terraces of sandstone, and on them a golden sun with turning rays, through which the road runs. In it hovers a blast.</summary>
internal sealed class SunTemple() : ObstacleToy<TrackObstacleComponent>(RacingAudioEvents.eEventType.TEMPLE_GLASS)
{
    private const float SunY = 1.55f, SunRadius = 0.88f;

    protected override void Shape(ModelBuilder model)
    {
        for (var step = 0; step < 3; step++)
            model.Box(1f - step * 0.14f, 0.2f, 2.6f - step * 0.66f, model.FineBevel(0.03f)).At(0.97f - step * 0.07f, GroundTop + 0.1f + step * 0.2f, 0f).MirrorX().Paint(DarkSandstone, Sandstone);
        model.Ring(SunRadius, 0.26f, 22, 6).AlongZ().At(0f, SunY, 0f).Paint(Orange, Sun).Of(Neon);
        var rays = model.Child("Rays", 0f, SunY, 0f);
        rays.Plate([new(-0.2f, 0f), new(0.2f, 0f), new(0f, 0.46f)], 0.1f, 0f).At(0f, SunRadius + 0.06f, 0f).RepeatAbout(model.IsCoarse ? 8 : 12, Vector3.UnitZ).Paint(Red, Sun).Of(Neon);
        if (model.IsCoarse) return;
        model.Box(0.24f, 0.6f, 0.24f, model.FineBevel(0.03f)).Taper(0.75f, 0.75f).At(1.2f, 0.95f, 1.08f).MirrorX().MirrorZ().Paint(DarkJade, Jade);
        model.Blaze(0.12f, 0.36f).At(1.2f, 1.25f, 1.08f).MirrorX().MirrorZ();
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Spin("Rays", new Vector3(0f, 0f, 25f));
        visual.AddPickup(new(0f, 1.25f, 0f), "BoostPickupGold", eFullMetalType.GOLD);
    }
}
