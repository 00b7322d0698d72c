namespace Orvel.Racing.TrackPieces;

/// <summary>Crashes a vehicle.</summary>
public class CrashTrackObstacleEffect : TrackObstacleEffect
{
    public override void ApplyEffect(VehicleComponent vehicleComponent)
    {
        base.ApplyEffect(vehicleComponent);
        vehicleComponent.VehicleContext.SetState(eVehicleStateID.CRASH);
    }
}
