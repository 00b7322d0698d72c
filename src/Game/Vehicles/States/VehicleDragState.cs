namespace Orvel.Racing.Vehicles;

/// <summary>In the child's hand.</summary>
public sealed partial class VehicleDragState : VehicleState
{
    protected override void UpdateSimulationController()
    {
        Simulation.ResetVehicleParameters();
        Simulation.ChangeSimulationMode(eSimulationMode.NONE);
    }
}
