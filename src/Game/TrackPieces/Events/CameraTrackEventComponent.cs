namespace Orvel.Racing.TrackPieces;

/// <summary>Tells the camera of a passing vehicle what comes.</summary>
public sealed partial class CameraTrackEventComponent : VehicleAttachedEventComponent
{
    [Copied] public VehicleCameraChangeStateEvent.eEventType m_EventType;

    protected override void Trigger(VehicleComponent vehicle) =>
        GameEventDispatcher.DispatchEvent(new VehicleCameraChangeStateEvent(vehicle, m_EventType));
}
