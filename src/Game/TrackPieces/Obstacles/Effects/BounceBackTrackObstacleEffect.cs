namespace Orvel.Racing.TrackPieces;

/// <summary>Throws a vehicle back the way that it came.</summary>
public class BounceBackTrackObstacleEffect : TrackObstacleEffect
{
    public const float MIN_BOUNCE_BACK_VELOCITY = 2.5f;
    public const float MAX_BOUNCE_BACK_VELOCITY = 6f;
    public const float BOUCE_BACK_SPEED_MULTIPLIER = 1.5f;
    public const float BOUCE_BACK_DIRECTION_MULTIPLIER = -1f;

    public override void ApplyEffect(VehicleComponent vehicleComponent)
    {
        base.ApplyEffect(vehicleComponent);
        PlayObstacleVFX(vehicleComponent);
        var motion = vehicleComponent.SimulationData;
        var speed = Math.Clamp(MathF.Abs(motion.CurrentVelocity * BOUCE_BACK_SPEED_MULTIPLIER), MIN_BOUNCE_BACK_VELOCITY, MAX_BOUNCE_BACK_VELOCITY);
        motion.CurrentVelocity = (motion.CurrentVelocity >= 0f ? speed : -speed) * BOUCE_BACK_DIRECTION_MULTIPLIER;
    }
}
