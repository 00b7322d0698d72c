namespace Orvel.Racing.TrackPieces;

/// <summary>Presses a vehicle flat for a moment.</summary>
public sealed class CrushedObstacleEffect : TrackObstacleEffect
{
    private const float UnknownDuration = 2f;

    public override void ApplyEffect(VehicleComponent vehicleComponent)
    {
        base.ApplyEffect(vehicleComponent);
        vehicleComponent.VehicleContext.SetState(eVehicleStateID.CRUSHED);
    }

    public override float GetEffectDuration(VehicleComponent vehicleComponent) =>
        (vehicleComponent.VehicleContext.GetState(eVehicleStateID.CRUSHED) as VehicleCrushedState)?.StateDuration ?? UnknownDuration;
}
