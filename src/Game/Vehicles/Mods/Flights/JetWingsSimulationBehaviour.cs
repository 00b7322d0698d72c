namespace Orvel.Racing.Vehicles;

/// <summary>Spreads its wings at the top of the flight, and darts level to the landing.</summary>
public sealed class JetWingsSimulationBehaviour(eBoostType boostType) : WinchHookSimulationBehaviour(boostType)
{
    private const float SpreadingSeconds = 0.35f;

    protected override Vector3 PowerUpStartVehicleDirection(
        VehicleSimulationDataPoint attachToTrackDataPoint, VehicleSimulationDataPoint lastLocalApexDataPoint) =>
        base.PowerUpStartVehicleDirection(attachToTrackDataPoint, lastLocalApexDataPoint).WithY(0f);

    protected override float GetHookAnimationTime(VehicleSimulationDataPoint lastLocalApexDataPoint, VehicleSimulationDataPoint attachDataPoint) =>
        SpreadingSeconds;
}
