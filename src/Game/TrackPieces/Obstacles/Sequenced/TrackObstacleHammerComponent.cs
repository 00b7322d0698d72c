namespace Orvel.Racing.TrackPieces;

/// <summary>A hammer; a <see cref="HammerParticleVisualEffectsHandler"/> in its visual swings it.</summary>
public sealed class TrackObstacleHammerComponent : TrackObstacleComponent;
