namespace Orvel.Engine;

/// <summary>Where a ray or a swept box meets a collider. Without a hit all of it is zero.</summary>
/// <param name="Normal">Points away from the collider's surface.</param>
/// <param name="Distance">How far the ray or the box had gone; 0 for a volume that the box starts in.</param>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);
