namespace Orvel.Racing.Races;

/// <summary>Stands before the start and watches the cars come up.</summary>
public sealed partial class IntroRacingCameraState : RacingCameraState
{
    public override void StartState()
    {
        base.StartState();
        StandAt(PlayerVehicle.StartPiece()?.m_RaceIntroCameraAnchor);
    }

    // The anchor says where to look.
    protected override void CreateLookAt() => m_LookAt = null;
}
