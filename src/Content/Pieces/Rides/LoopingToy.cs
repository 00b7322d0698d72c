using Orvel.Content.Assets;
using Orvel.Content.Pieces.Building;
using Warning = Orvel.Racing.Core.VehicleCameraChangeStateEvent.eEventType;

namespace Orvel.Content.Pieces.Rides;

/// <summary>What stands on a loop whose way in swerves to the left. It tells the cameras of those who come and go.</summary>
internal abstract class LoopingToy : PieceToy
{
    // The share of the road after which the camera begins to step aside.
    private const float RunUp = 0.01f;

    public override void Equip(GridObject piece, TrackPieceComponent track, TieredAssetLink visual)
    {
        base.Equip(piece, track, visual);
        track.WarnCamera(RunUp, Warning.LOOP_ENTER);
        track.WarnCamera(1f - RunUp, Warning.LOOP_EXIT);
        track.WarnCamera(1f - RunUp, Warning.LOOP_ENTER, isBackwards: true);
        track.WarnCamera(RunUp, Warning.LOOP_EXIT, isBackwards: true);
    }
}
