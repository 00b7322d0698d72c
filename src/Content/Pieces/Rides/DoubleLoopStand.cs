using Orvel.Content.Pieces.Building;
using Orvel.Content.Toys;
using static Orvel.Content.Assets.GridObjectTemplates;
using static Orvel.Content.Materials.ToyMaterials;
using static Orvel.Content.Palette;

namespace Orvel.Content.Pieces.Rides;

/// <summary>Two striped lighthouses hold the rail's two loops, on each of which a star turns.</summary>
internal sealed class DoubleLoopStand() : LoopingToy(RacingAudioEvents.eEventType.RIDE_DOUBLE_LOOP)
{
    private const float X = -0.98f, Z = 0.82f, Flank = 1.5f, Top = 1.7f, Foot = 0.26f;

    // The ratios of the road just after the places where flying cars land: one on its way in, and its level middle.
    private const float FirstLanding = 0.14f, SecondLanding = 0.51f;

    public override IReadOnlyList<Pillar> Pillars { get; } = Pillar.Opposite(X, Z, Foot);

    protected override void Shape(ModelBuilder model)
    {
        model.Cone(Foot, 0.13f, Top - GroundTop, 0f, 12).At(X, (Top + GroundTop) / 2f, Z).RepeatRound(2).Paint(Cream);
        model.Box(0.66f, 0.2f, 0.1f, model.FineBevel(0.03f)).At(-0.62f, Flank, Z + 0.06f).RepeatRound(2).Paint(Sun);
        model.Box(0.7f, 0.24f, 0.16f, model.FineBevel(0.03f)).At(0f, GroundTop + 0.11f, 1.42f).MirrorZ().Paint(Orange, Sun);
        model.Box(1.7f, 0.24f, 0.24f, model.FineBevel(0.03f)).At(0f, GroundTop + 0.11f, 0f).Paint(Orange, Sun);
        if (!model.IsCoarse) model.Cone(0.235f, 0.2f, 0.3f, 0f, 12).At(X, 1f, Z).RepeatRound(2).Paint(Red);
        model.Thorn(0.24f, 0.22f, 12).At(X, Top + 0.26f, Z).RepeatRound(2).Paint(Red);
        if (!model.IsCoarse) model.Cylinder(0.16f, 0.28f, 0f, 12).At(X, Top + 0.13f, Z).RepeatRound(2).Paint(Sun, Cream).Of(Neon);
        model.Child("LeftStar", -0.32f, 2.58f, 0f).Star(0.27f);
        model.Child("RightStar", 0.32f, 2.58f, 0f).Star(0.27f);
    }

    protected override void AddEvents(TrackPieceComponent track)
    {
        base.AddEvents(track);
        WarnOfLoop(track, FirstLanding);
        WarnOfLoop(track, SecondLanding);
    }

    protected override void Rig(SceneObject visual)
    {
        visual.Spin("LeftStar", new Vector3(0f, 120f, 0f));
        visual.Spin("RightStar", new Vector3(0f, -120f, 0f));
    }
}
