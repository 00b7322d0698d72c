using System.Linq;

namespace Orvel.Racing.Races;

/// <summary>
/// A flying car can't choose its way, so its camera may have to pass through a gate; and a car that waits at the start may have a toy at its back.
/// What is that near is then left out of the picture.
/// </summary>
internal sealed class FlightCutaway(Camera camera)
{
    /// <summary>Seconds after a landing in which the camera still follows the flight.</summary>
    private const float Aftermath = 0.8f;

    /// <summary>How deep the cut goes for each tile that the camera is above the car; with more the road would be cut too.</summary>
    private const float DepthByHeight = 1.25f;

    /// <summary>A car that leans further is riding the loop, where the camera finds its own way.</summary>
    private const float Upright = 0.8f;

    /// <summary>Tiles before the car's middle that always stay.</summary>
    private const float CarRoom = 0.45f;

    private readonly float _usualNear = camera.Near;
    private readonly List<BoxCollider> _tallThings = [];
    private float _timeLeft;

    public void Survey(StageElementsAccessor stage)
    {
        _tallThings.Clear();
        foreach (var branch in stage.RaceConfigurationManager.RaceBranches)
            foreach (var piece in branch.TrackPieceComponents.Where(static piece => !IsRide(piece)))
                _tallThings.AddRange(piece.m_TrackValidationData.m_BlockingColliders);
        foreach (var thing in stage.GridObjectManager.FreeformGridObjects)
            if (thing.HasGridObjectComponent<Decoration>()) _tallThings.Add(thing.m_TouchHandler.m_BoundsCollider);
    }

    public void Update(Transform car, bool isOffItsTrail, float deltaTime)
    {
        _timeLeft = isOffItsTrail ? Aftermath : car.Up.Y > Upright ? _timeLeft - deltaTime : 0f;
        var eye = camera.Transform.Position;
        var way = car.Position - camera.Transform.Position;
        camera.Near = _timeLeft > 0f && IsBlocked(eye, way)
            ? MathF.Max(_usualNear, MathF.Min(way.Length() - CarRoom, -way.Y * DepthByHeight))
            : _usualNear;
    }

    // Its road leaves out by itself what hides the car.
    private static bool IsRide(TrackPieceComponent piece) => piece.m_OriginalTrackPaths is [{ Normals.Count: > 0 }, ..];

    private bool IsBlocked(Vector3 eye, Vector3 way)
    {
        var sight = new Ray(eye, way.Normalized());
        foreach (var thing in _tallThings)
            if (thing.Bounds.Intersects(sight, out var distance) && distance < way.Length()) return true;
        return false;
    }
}
