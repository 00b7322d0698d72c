namespace Orvel.Racing.Core;

/// <summary>A car joined the stage.</summary>
public sealed class VehicleRegisteredGameEvent(VehicleComponent vehicleComponent) : BaseGameEvent
{
    public VehicleComponent VehicleComponent { get; private set; } = vehicleComponent;

    public override void CleanUp()
    {
        base.CleanUp();
        VehicleComponent = null!;
    }
}
