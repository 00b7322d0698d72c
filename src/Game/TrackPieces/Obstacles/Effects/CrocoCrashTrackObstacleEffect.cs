namespace Orvel.Racing.TrackPieces;

/// <summary>The crocodile's jaws, which crash protected vehicles too.</summary>
public sealed class CrocoCrashTrackObstacleEffect : CrashTrackObstacleEffect
{
    public override bool IsForcingCollision => true;
}
