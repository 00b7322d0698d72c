namespace Orvel.Racing.Core;

/// <summary>A car entered a state.</summary>
public sealed class VehicleContextChangeStateEvent(
    VehicleComponent vehicleComponent,
    string newStateID,
    bool hasStateSpecificLogicActivated) : BaseGameEvent
{
    public VehicleComponent VehicleComponent { get; private set; } = vehicleComponent;

    public string NewStateID { get; } = newStateID;

    public bool HasStateSpecificLogicActivated { get; } = hasStateSpecificLogicActivated;

    public override void CleanUp()
    {
        base.CleanUp();
        VehicleComponent = null!;
    }
}
