namespace Orvel.Racing.Grids;

/// <summary>An effect that borrowers keep across plays.</summary>
public sealed class ParticleEffectReservable : ParticleEffect;
