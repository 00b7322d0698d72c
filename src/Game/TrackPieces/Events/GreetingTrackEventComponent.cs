namespace Orvel.Racing.TrackPieces;

/// <summary>A ride's answer to a passing vehicle: a sound for its driver, and puffs.</summary>
public sealed partial class GreetingTrackEventComponent : VehicleAttachedEventComponent
{
    [Copied] public RacingAudioEvents.eEventType m_AudioEventType;

    /// <summary>The pool of the puffs.</summary>
    [Copied] public string m_ParticleName = "";

    /// <summary>Each gets a puff, as long as the pool has some.</summary>
    [Copied] public List<Transform> m_Places = [];

    protected override void Trigger(VehicleComponent vehicle)
    {
        vehicle.PlaySound(m_AudioEventType);
        foreach (var place in m_Places)
            vehicle.StageElementsAccessor.ParticleProvider.IfExists()?.GetParticleSystem(m_ParticleName)?.Play(position: place.Position);
    }
}
