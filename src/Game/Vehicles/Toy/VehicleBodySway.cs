namespace Orvel.Racing.Vehicles;

/// <summary>
/// A car's body on its springs: it leans out of bends, rears up at a push and bounces after a landing.
/// It only feels how its own object moves, so it works wherever a car is shown.
/// </summary>
[FrameRank(100)]
public sealed partial class VehicleBodySway : Behaviour
{
    private const float Stiffness = 17f;
    private const float Calming = 0.22f;

    // Faster than any car: it was put somewhere else.
    private const float Leap = 25f;

    private static readonly Vector3 s_limits = new(9f, 0.04f, 11f);

    /// <summary>What lies on the springs.</summary>
    [Copied] public Transform m_Body = null!;

    /// <summary>
    /// How hard a change of speed by one tile a second throws it: nose in degrees, height in tiles, lean in degrees, each a second.
    /// </summary>
    [Copied] public Vector3 m_Response = new(130f, 0.26f, 330f);

    /// <summary>How hard a tap throws the nose up, in degrees a second.</summary>
    [Copied] public float m_Kick = 120f;

    /// <summary>How high it bobs on the road, in tiles.</summary>
    [Copied] public float m_Bob = 0.003f;

    // Nose, height and lean.
    private Vector3 _swing = Vector3.Zero, _swingSpeed;
    private Vector3 _position = Vectors.NotSet, _velocity;
    private float _way;

    protected override void OnLateFrame()
    {
        if (Clock.Delta <= 0f) return;
        Feel(Clock.Delta);
        for (var axis = 0; axis < 3; axis++)
        {
            var value = _swing[axis];
            var speed = _swingSpeed[axis];
            NumericSpring.Step(ref value, ref speed, 0f, Calming, Stiffness, Clock.Delta);
            _swing[axis] = Math.Clamp(value, -s_limits[axis], s_limits[axis]);
            _swingSpeed[axis] = speed;
        }

        var bob = (MathF.Sin(_way * 5f) + MathF.Sin(_way * 8.65f)) * 0.5f * m_Bob;
        m_Body.LocalPosition = new Vector3(0f, _swing.Y + bob, 0f);
        m_Body.LocalEuler = new Vector3(_swing.X, 0f, _swing.Z);
    }

    /// <summary>Shows a tap, also at top speed, where it changes nothing else.</summary>
    public void Kick() => _swingSpeed.X -= m_Kick;

    private void Feel(float seconds)
    {
        var velocity = (Transform.Position - _position) / seconds;
        _position = Transform.Position;
        if (!(velocity.Length() < Leap * Transform.WorldScale.Y)) velocity = _velocity;
        var change = Transform.InverseTransformDirection(velocity - _velocity) / MathF.Max(Transform.WorldScale.Y, 1f);
        _swingSpeed += new Vector3(-change.Z, -change.Y, change.X) * m_Response;
        _velocity = velocity;
        _way = Numbers.Repeat(_way + velocity.Length() * seconds, 1000f);
    }
}
