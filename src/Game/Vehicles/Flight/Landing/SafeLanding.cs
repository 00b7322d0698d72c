using Orvel.Gameplay.Tracks;
using static Orvel.Racing.Vehicles.VehicleSimulationConstants;

namespace Orvel.Racing.Vehicles;

/// <summary>The flight of a vehicle that can't miss: a drawn curve from the ramp to the first piece that it leads to.</summary>
internal sealed class SafeLanding(VehicleSimulationController simulation, FlightPath flight)
{
    private const float DistanceIntoPiece = 0.5f;
    private const float LatestApex = 0.7f;
    private const float HandleLength = 0.5f;
    private const int SamplesOfAnArc = 50;

    private Vector3 _velocity, _sample;
    private float _covered, _step;

    private Ballistics Ballistics => new(simulation);

    /// <summary>False where the vehicle takes off from something else than a ramp of the race, or a toy stands in its way.</summary>
    public bool GenerateSafeLandingPath()
    {
        var start = simulation.VehicleComponent.VehicleBase.Transform.Position;
        if (FindTarget(start, out var target) is not { } path) return false;
        var launch = simulation.VehicleSimulationData.CurrentVelocityVector;
        var apex = FindApex(start, target, launch);
        var handle = launch.Normalized().WithY(0f) * HandleLength;
        flight.ResetAllDataPointsInPool();
        flight.Points.Add(flight.GetFreeDataPoint().InitData(eSimulationPointState.NONE, start, 0f, launch));
        _velocity = launch;
        _sample = start;
        _covered = 0f;
        _step = Ballistics.GetNextDistanceToTravel(ref _velocity);
        AddArc(start, start + launch * THEORETICAL_DELTA_TIME, apex - handle, apex);
        AddArc(apex, apex + handle, target - handle, target);
        var time = flight.Duration + THEORETICAL_DELTA_TIME * (_covered + Vector3.Distance(target, _sample)) / _step;
        flight.Points.Add(
            flight.GetFreeDataPoint()
                .InitData(eSimulationPointState.ATTACH_TO_TRACK, target, time, _velocity, path.ID, default, true, path.ID, target));
        return !MeetsToy();
    }

    private TrackPath? FindTarget(Vector3 start, out Vector3 target)
    {
        var best = default(TrackPath);
        target = Vectors.NotSet;
        var stage = simulation.StageElementAccessor;
        if (stage.GridHandler.GetTrackPieceComponentsAtPosition(start) is not { } below) return null;
        if (stage.RaceConfigurationManager.GetJumpTrackPieceData(below)?.PossibleLandingPieces is not [var piece, ..]) return null;
        foreach (var id in piece.GetAllPathIDs())
        {
            if (Lanes.Find(id) is not { Length: > 0f } path) continue;
            var share = DistanceIntoPiece / path.Length;
            foreach (var point in (ReadOnlySpan<Vector3>)[path.GetPointOnPath(share), path.GetPointOnPath(1f - share)])
                if (best is null || Vector3.DistanceSquared(point, start) < Vector3.DistanceSquared(target, start))
                {
                    best = path;
                    target = point;
                }
        }

        return best;
    }

    private bool MeetsToy()
    {
        var volumes = simulation.StageElementAccessor.CollisionManager;
        var points = flight.Points;
        for (var i = 1; i < points.Count; i++)
            if (volumes.DetectCollision(points[i - 1].WorldPosition, points[i].WorldPosition, out _, out _)) return true;
        return false;
    }

    private Vector3 FindApex(Vector3 start, Vector3 target, Vector3 launch)
    {
        var apex = start;
        var velocity = launch;
        for (var step = 0; step < FlightPlanner.MostSteps; step++)
        {
            Ballistics.Step(ref velocity, false);
            if (velocity.Y < 0f) break;
            apex += velocity * THEORETICAL_DELTA_TIME;
        }

        if ((apex.WithY(target.Y) - start).LengthSquared() <= LatestApex * Vector3.DistanceSquared(start, target)) return apex;
        // It would come too late: halfway, on the line of the launch.
        var middle = (start + target) / 2f;
        var line = launch.Normalized();
        var (way, speed) = MathF.Abs(line.X) < MathF.Abs(line.Z) ? (middle.Z - start.Z, line.Z) : (middle.X - start.X, line.X);
        return middle.WithY(MathF.Abs(speed) > 1e-3f ? start.Y + line.Y * way / speed : apex.Y);
    }

    private void AddArc(Vector3 from, Vector3 leaving, Vector3 arriving, Vector3 to)
    {
        for (var i = 0; i < SamplesOfAnArc; i++)
        {
            var sample = Bezier.Cubic((float)i / SamplesOfAnArc, from, leaving, arriving, to);
            _covered = _covered + Vector3.Distance(sample, _sample);
            _sample = sample;
            if (_covered < _step) continue;
            flight.Points.Add(
                flight.GetFreeDataPoint().InitData(eSimulationPointState.NONE, sample, flight.Duration + THEORETICAL_DELTA_TIME, _velocity));
            _covered -= _step;
            _step = Ballistics.GetNextDistanceToTravel(ref _velocity);
        }
    }
}
