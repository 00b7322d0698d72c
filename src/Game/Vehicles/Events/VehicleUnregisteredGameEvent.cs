namespace Orvel.Racing.Core;

/// <summary>A car left the stage.</summary>
public sealed class VehicleUnregisteredGameEvent(VehicleComponent vehicleComponent) : BaseGameEvent
{
    public VehicleComponent VehicleComponent { get; private set; } = vehicleComponent;

    public override void CleanUp()
    {
        base.CleanUp();
        VehicleComponent = null!;
    }
}
