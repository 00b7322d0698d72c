namespace Orvel.Racing.TrackPieces;

/// <summary>The crocodile's snout, which throws back protected vehicles too.</summary>
public sealed class CrocoBounceTrackObstacleEffect : BounceBackTrackObstacleEffect
{
    public override bool IsForcingCollision => true;
}
