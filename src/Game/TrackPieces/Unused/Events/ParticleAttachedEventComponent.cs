using Orvel.Gameplay.Tracks.Track.AttachedEvents;
using Orvel.Gameplay.Tracks.Vehicle;

namespace Orvel.Racing.TrackPieces;

/// <summary>Plays particles of its piece when a vehicle passes.</summary>
public sealed partial class ParticleAttachedEventComponent : TrackAttachedEventComponent
{
    [Copied] public ParticleSystemComponent m_ParticleSystemComponent = null!;

    public override void Trigger(VehicleBase vehicle)
    {
        base.Trigger(vehicle);
        m_ParticleSystemComponent.Play();
    }
}
