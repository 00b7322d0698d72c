using Orvel.Content.Pieces.Building;
using Orvel.Content.Toys;
using Warning = Orvel.Racing.Core.VehicleCameraChangeStateEvent.eEventType;

namespace Orvel.Content.Pieces.Special;

/// <summary>The two fat pillars that hold the loop by its flanks, and the star that turns on its top.</summary>
internal sealed class LoopStand : PieceToy
{
    // The share of the road that lies before the ring, and as much behind it.
    private const float RunUp = 0.12f;

    public override void Equip(GridObject piece, TrackPieceComponent track, TieredAssetLink visual)
    {
        base.Equip(piece, track, visual);
        track.WarnCamera(RunUp, Warning.LOOP_ENTER);
        track.WarnCamera(1f - RunUp, Warning.LOOP_EXIT);
        track.WarnCamera(1f - RunUp, Warning.LOOP_ENTER, isBackwards: true);
        track.WarnCamera(RunUp, Warning.LOOP_EXIT, isBackwards: true);
    }

    protected override void Shape(ModelBuilder model)
    {
        const float X = -0.86f, Z = 1.14f, Flank = 1.5f;
        model.Pillar(X, Z, Flank, 0.16f).RepeatRound(2).Paint(Palette.Orange, Palette.Sun);
        model.Box(0.5f, 0.22f, 0.12f, 0.04f).At(-0.62f, Flank - 0.06f, Z + 0.04f).RepeatRound(2).Paint(Palette.Sun);
        if (!model.IsCoarse) model.Ball(0.2f, 16).At(X, Flank + 0.13f, Z).RepeatRound(2).Paint(Palette.Red);
        model.Child("Star", 0f, 2.9f, 0f).Star(0.3f);
    }

    protected override void Rig(SceneObject visual) => visual.Spin("Star", new Vector3(0f, 90f, 0f));
}
