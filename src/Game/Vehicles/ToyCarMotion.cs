using Orvel.Gameplay.Tracks.Vehicle;

namespace Orvel.Racing.Vehicles;

/// <summary>Makes a toy car look alive on its way: wheels roll and steer, the body leans out of bends, dips and bobs.</summary>
[FrameRank(100)]
public sealed partial class ToyCarMotion : Behaviour
{
    /// <summary>What carries the car along the track.</summary>
    [Copied] public VehicleBase? Vehicle;

    /// <summary>The part above the wheels.</summary>
    [Copied] public Transform? Body;

    /// <summary>These roll and steer.</summary>
    [Copied] public List<Transform> FrontWheels = [];

    [Copied] public List<Transform> RearWheels = [];

    /// <summary>In tiles.</summary>
    [Copied] public float FrontRadius = 0.06f;

    /// <summary>In tiles.</summary>
    [Copied] public float RearRadius = 0.06f;

    /// <summary>How far the body leans out of a bend, in degrees for each degree that the car turns on a tile of way.</summary>
    [Copied] public float Lean = 0.16f;

    /// <summary>How far the nose rises as the car gains speed, in degrees for each tile a second each second.</summary>
    [Copied] public float Squat = 0.8f;

    /// <summary>How high the body bobs, in tiles.</summary>
    [Copied] public float Bob = 0.004f;

    private const float MostLean = 9f;
    private const float MostSteering = 24f;

    private Quaternion _before = Quaternion.Identity;
    private float _traveled, _speed, _frontAngle, _rearAngle;
    private float _turn, _turnSpeed, _pitch, _pitchSpeed;

    protected override void OnFirstFrame()
    {
        _before = Transform.Rotation;
        _traveled = Vehicle?.TraveledDistance ?? 0f;
    }

    protected override void OnLateFrame()
    {
        if (!Vehicle.Exists() || Clock.Delta <= 0f) return;
        var way = Vehicle.TraveledDistance - _traveled;
        _traveled = Vehicle.TraveledDistance;
        Feel(way);
        _frontAngle = Numbers.Repeat(_frontAngle + way / FrontRadius * Numbers.RadiansToDegrees, 360f);
        _rearAngle = Numbers.Repeat(_rearAngle + way / RearRadius * Numbers.RadiansToDegrees, 360f);
        foreach (var wheel in FrontWheels) wheel.LocalEuler = new Vector3(_frontAngle, Math.Clamp(_turn * 0.6f, -MostSteering, MostSteering), 0f);
        foreach (var wheel in RearWheels) wheel.LocalEuler = new Vector3(_rearAngle, 0f, 0f);
        if (Body.Exists()) MoveBody(Body);
    }

    // Turning is measured about the car's own up, so loops and rolls count as straight on.
    private void Feel(float way)
    {
        var forward = Quaternion.Conjugate(_before).Rotate(Transform.Forward);
        _before = Transform.Rotation;
        var turned = MathF.Atan2(forward.X, forward.Z) * Numbers.RadiansToDegrees;
        var onTile = way > 1e-4f ? Math.Clamp(turned / way, -90f, 90f) : 0f;
        _turn = Damping.Step(_turn, onTile, ref _turnSpeed, 0.12f, Clock.Delta);
        var speed = way / Clock.Delta;
        var gain = Math.Clamp((speed - _speed) / Clock.Delta, -8f, 8f);
        _speed = speed;
        _pitch = Damping.Step(_pitch, -gain * Squat, ref _pitchSpeed, 0.2f, Clock.Delta);
    }

    private void MoveBody(Transform body)
    {
        var swing = _traveled * 5f;
        var bob = (MathF.Sin(swing) + MathF.Sin(swing * 1.73f)) * 0.5f * Bob;
        body.LocalPosition = new Vector3(0f, bob, 0f);
        body.LocalEuler = new Vector3(_pitch, 0f, Math.Clamp(_turn * Lean, -MostLean, MostLean));
    }
}
