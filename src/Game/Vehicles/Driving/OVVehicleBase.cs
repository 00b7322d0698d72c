using Orvel.Gameplay.Tracks;
using Orvel.Gameplay.Tracks.Vehicle;

namespace Orvel.Racing.Vehicles;

/// <summary>The object of a car that is carried along the lanes.</summary>
public sealed partial class OVVehicleBase : VehicleBase
{
    private const float ProbeDistance = 1.5f;
    private const float ProbePrecision = 0.001f;
    private const float Facing = 0.3f;

    public VehicleComponent? VehicleComponent { get; private set; }

    /// <summary>Set while the start's lift holds the car.</summary>
    public bool MovementLocked { get; set; }

    public bool IsTowardEndOfTrackPath => CurrentTrackPath.Exists() && IsTowardEnd;

    public void Initialize(VehicleComponent vehicleComponent) => VehicleComponent = vehicleComponent;

    public void CleanUp() => VehicleComponent = null;

    protected override void OnDestroy()
    {
        base.OnDestroy();
        CleanUp();
    }

    public override bool MoveBy(float distance)
    {
        if (MovementLocked) return false;
        var path = CurrentTrackPath;
        var hasMoved = base.MoveBy(distance);
        if (path.Exists() && CurrentTrackPath is null) StandAtEdge(path, IsTowardEnd != IsGoingBackwards ? 1f : 0f);
        return hasMoved;
    }

    /// <summary>The share of the path that lies behind the car; not a number without a path.</summary>
    public float GetCurrentTrackRatio() => CurrentTrackPath.Exists() ? Numbers.InverseLerp(0f, CurrentTrackPath.Length, CurrentDistance) : float.NaN;

    public override void UpdatePathDirectionNormal()
    {
        if (CurrentTrackPath is not { } path) return;
        var here = path.GetNearestPoint(Transform.Position, ProbePrecision);
        var probe = Transform.Position + ProbeDistance * Vector3.Cross(Transform.Right, path.GetWorldUp(here));
        var ahead = path.GetNearestPoint(probe, ProbePrecision);
        if (here != ahead) IsTowardEnd = here < ahead;
        else if (here < 0.05f) IsTowardEnd = !FacesOutThrough(path.StartAnchor);
        else if (here > 0.95f) IsTowardEnd = FacesOutThrough(path.EndAnchor);
    }

    /// <summary>The path beyond the end that the car has really reached, whichever way the race runs.</summary>
    public override TrackPath? GetNextTrackPath() =>
        CurrentTrackPath.Exists() ? GetNextTrackPathWithPosition(Transform.Position, CurrentTrackPath) : null;

    // A jump begins at the very edge of its ramp, however long the last step was: so it is the same at every frame rate.
    private void StandAtEdge(TrackPath path, float ratio)
    {
        var along = path.Transform.TransformDirection(path.GetLocalForward(ratio));
        Transform.Position = path.GetPointOnPath(ratio);
        if (along != Vector3.Zero) Transform.Rotation = Rotations.Look(IsTowardEnd ? along : -along, path.GetWorldUp(ratio));
    }

    private bool FacesOutThrough(TrackAnchor? anchor) => anchor.Exists() && Vector3.Dot(Transform.Forward, anchor.Transform.Forward) > Facing;
}
