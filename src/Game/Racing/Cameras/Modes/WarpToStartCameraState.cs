namespace Orvel.Racing.Races;

/// <summary>Stands before the finish of an open track while the car drives into the picture of the start.</summary>
public sealed partial class WarpToStartCameraState : RacingCameraState
{
    private const string NoFinishLine = "Cannot find FinishLineGridObject! Even though that is the object that's supposed to trigger this state";

    public override void StartState()
    {
        base.StartState();
        if (Elements.GridObjectManager.GetFinishLine()?.GetGridObjectComponent<FinishLineComponent>() is not { } finish)
        {
            RORadarev.LogWarning(GameConstants.GRID_VUDIROR_TAG, NoFinishLine);
            EndState();
            return;
        }

        var lane = PlayerVehicle.LastUpdateLaneType;
        if (lane == eLaneType.NONE) lane = Elements.VehicleManager.HasVehicleOnLane(eLaneType.LEFT) ? eLaneType.RIGHT : eLaneType.LEFT;
        StandAt(finish.GetCameraAnchor(lane));
        finish.SetQuadCenter(PlayerVehicle.PlayerID, lane);
    }

    // The anchor says where to look.
    protected override void CreateLookAt() => m_LookAt = null;
}
