namespace Orvel.Racing.TrackPieces;

/// <summary>Tells the camera of a vehicle that drives up a ramp that a jump is coming.</summary>
public sealed class JumpAnticipationTrackSpaceEvent : BaseTrackSpaceEvent
{
    private const float Along = 0.7f;

    public override void TriggerTrackSpaceEvent(VehicleComponent vehicleComponent)
    {
        if (vehicleComponent.SimulationData.CurrentVelocity < 0f || vehicleComponent.VehicleBase.CurrentTrackPath is not { } lane) return;
        var heading = vehicleComponent.VehicleBase.Transform.Forward.WithY(0f).Normalized();
        var way = (lane.EndAnchor!.Transform.Position - lane.StartAnchor!.Transform.Position).WithY(0f).Normalized();
        if (Vector3.Dot(heading, way) > Along)
            GameEventDispatcher.DispatchEvent(
                new VehicleCameraChangeStateEvent(vehicleComponent, VehicleCameraChangeStateEvent.eEventType.JUMP_ANTICIPATION_ENTER));
    }
}
