using Orvel.Content.Assets;

namespace Orvel.Content.Pieces;

/// <summary>
/// A toy that acts on cars, run by an obstacle component of a kind. Its <c>Rig</c> adds to the visual what strikes (<see cref="Building.Strikes"/>);
/// its <see cref="SetUp"/> gives the template its zones (<see cref="Building.Zones"/>) and its rhythm.
/// </summary>
/// <param name="hit">Heard when it strikes.</param>
/// <param name="puff">The pool of what is seen then, at the car.</param>
public abstract class ObstacleToy<T>(RacingAudioEvents.eEventType hit = RacingAudioEvents.eEventType.NONE, string puff = "") : PieceToy
    where T : TrackObstacleComponent, new()
{
    public sealed override void Equip(GridObject piece, TrackPieceComponent track, TieredAssetLink visual)
    {
        var obstacle = piece.Attach<T>("Obstacle");
        obstacle.m_VisualLink = visual;
        obstacle.m_TrackPieceComponent = track;
        obstacle.m_AudioEventType = hit;
        obstacle.m_HitParticleName = puff;
        SetUp(obstacle, piece, track);
        AddEvents(track);
    }

    protected virtual void SetUp(T obstacle, GridObject piece, TrackPieceComponent track)
    {
    }
}
