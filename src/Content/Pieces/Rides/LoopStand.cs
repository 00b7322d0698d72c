using Orvel.Content.Pieces.Building;
using Orvel.Content.Toys;

namespace Orvel.Content.Pieces.Rides;

/// <summary>The two fat pillars that hold the loop by its flanks, and the star that turns on its top.</summary>
internal sealed class LoopStand() : LoopingToy(RacingAudioEvents.eEventType.RIDE_LOOP)
{
    private const float X = -0.86f, Z = 1.14f, Radius = 0.16f;

    public override IReadOnlyList<Pillar> Pillars { get; } = Pillar.Opposite(X, Z, Radius);

    protected override void Shape(ModelBuilder model)
    {
        const float Flank = 1.5f;
        var stand = model.Child("Stand", 0f, 0f, 0f);
        stand.Pillar(X, Z, Flank, Radius).RepeatRound(2).Paint(Palette.Orange, Palette.Sun);
        stand.Box(0.5f, 0.22f, 0.12f, 0.04f).At(-0.62f, Flank - 0.06f, Z + 0.04f).RepeatRound(2).Paint(Palette.Sun);
        if (!model.IsCoarse) stand.Ball(0.2f, 16).At(X, Flank + 0.13f, Z).RepeatRound(2).Paint(Palette.Red);
        model.Child("Star", 0f, 2.9f, 0f).Star(0.3f);
    }

    protected override void Rig(SceneObject visual)
    {
        // Between two loops the camera has no way round it.
        visual.Part("Stand").Veil();
        visual.Spin("Star", new Vector3(0f, 90f, 0f));
    }
}
