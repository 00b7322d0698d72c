namespace Orvel.Racing.Vehicles;

/// <summary>Standing still, without a move of any part.</summary>
public partial class VehicleStopState : VehicleState
{
    public override void StartState()
    {
        base.StartState();
        // Those who heard of the change may have pushed the car.
        UpdateSimulationController();
    }

    public override void UpdateState(float deltaTime)
    {
    }

    protected override void UpdateSimulationController()
    {
        Simulation.ResetVehicleParameters();
        Simulation.UpdateSimulationController(0f);
    }
}
