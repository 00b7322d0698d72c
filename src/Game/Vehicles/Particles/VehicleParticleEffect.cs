namespace Orvel.Racing.Vehicles;

/// <summary>An effect of a car that can be made denser or thinner.</summary>
public sealed partial class VehicleParticleEffect : ParticleEffect
{
    public void SetParticleEmission(float multiplier) => UpdateParticleEmission(multiplier);
}
