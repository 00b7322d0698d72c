namespace Orvel.Racing.Races;

/// <summary>Stands before the start and watches the cars come up; on half a screen, rather the child's own.</summary>
public sealed partial class IntroRacingCameraState : RacingCameraState
{
    // Right before the car it would swing into a pillar of the arch.
    private const float WayToOwnCar = 0.75f;

    public override void StartState()
    {
        base.StartState();
        if (PlayerVehicle.StartPiece()?.m_RaceIntroCameraAnchor is not { } anchor) return;
        StandAt(anchor);
        if (Elements.VehicleManager.NumberOfPlayerVehicles < 2) return;
        m_VirtualCamera.Transform.Position += anchor.Right * (WayToOwnCar * anchor.InverseTransformPoint(FollowTarget.Position).X);
    }

    // The anchor says where to look.
    protected override void CreateLookAt() => m_LookAt = null;
}
