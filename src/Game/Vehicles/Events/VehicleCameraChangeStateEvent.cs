namespace Orvel.Racing.Core;

/// <summary>A car came to a place where its camera behaves differently.</summary>
public sealed class VehicleCameraChangeStateEvent(
    VehicleComponent vehicleComponent,
    VehicleCameraChangeStateEvent.eEventType eventType) : BaseGameEvent
{
    public enum eEventType
    {
        JUMP_ANTICIPATION_ENTER = 0,
        LOOP_ENTER = 1,
        LOOP_EXIT = 2,
    }

    public VehicleComponent VehicleComponent { get; private set; } = vehicleComponent;

    public eEventType EventType { get; } = eventType;

    public override void CleanUp()
    {
        base.CleanUp();
        VehicleComponent = null!;
    }
}
