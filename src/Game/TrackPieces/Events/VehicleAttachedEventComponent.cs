using Orvel.Gameplay.Tracks.Track.AttachedEvents;
using Orvel.Gameplay.Tracks.Vehicle;

namespace Orvel.Racing.TrackPieces;

/// <summary>An effect of an attached event that concerns the game's own vehicles only.</summary>
public abstract class VehicleAttachedEventComponent : TrackAttachedEventComponent
{
    public override void Trigger(VehicleBase vehicle)
    {
        base.Trigger(vehicle);
        if (vehicle is OVVehicleBase own && own.VehicleComponent.Exists()) Trigger(own.VehicleComponent);
    }

    protected abstract void Trigger(VehicleComponent vehicle);
}
