namespace Orvel.Racing.Vehicles;

/// <summary>A crash as toys have it: the wheels pop off, all bounces over the floor and lies down, and nothing is broken.</summary>
public sealed partial class VehicleWreck : Component
{
    private const float Gravity = 7.5f;
    private const float Bounce = 0.5f;
    private const float Slide = 0.6f;
    private const float SlowestBounce = 0.7f;
    private const float SettlingSeconds = 0.08f;

    /// <summary>What holds the body; nothing else may move it.</summary>
    [Copied] public Transform m_Body = null!;

    /// <summary>What holds each wheel, with x as its axle.</summary>
    [Copied] public List<Transform> m_Wheels = [];

    /// <summary>How high the middle of the body is when it lies on its belly, in tiles.</summary>
    [Copied] public float m_BodyHeight = 0.09f;

    /// <summary>The same for a wheel on its side.</summary>
    [Copied] public float m_WheelHeight = 0.04f;

    /// <summary>Stars and small bits.</summary>
    [Copied] public ParticleSystem? m_Bang;

    private Piece[] _pieces = [];

    public bool IsApart { get; private set; }

    public void Burst(Vector3 velocity)
    {
        Mend();
        if (_pieces.Length == 0) _pieces = new Piece[m_Wheels.Count + 1];
        var onwards = velocity.WithY(0f) * 0.25f;
        var heading = Rotations.AboutAxis(Vector3.UnitY, m_Body.Euler.Y + Randoms.Effects.Range(-50f, 50f));
        _pieces[^1] = new Piece(m_Body, onwards.WithY(2.4f), heading, m_BodyHeight);
        for (var i = 0; i < m_Wheels.Count; i++)
        {
            var outwards = (m_Wheels[i].Position - m_Body.Position).Level() * Randoms.Effects.Range(0.6f, 1.1f);
            _pieces[i] = new Piece(m_Wheels[i], (onwards + outwards).WithY(Randoms.Effects.Range(2.2f, 3.4f)), Rotations.FromEuler(0f, 0f, 90f), m_WheelHeight);
        }

        IsApart = true;
        m_Bang?.Play();
    }

    public void UpdateWreck(float deltaTime)
    {
        if (!IsApart) return;
        foreach (ref var piece in _pieces.AsSpan()) piece.Fly(deltaTime);
    }

    /// <summary>Puts everything back in its place.</summary>
    public void Mend()
    {
        if (!IsApart) return;
        IsApart = false;
        foreach (var piece in _pieces) piece.Return();
    }

    private struct Piece(Transform part, Vector3 velocity, Quaternion lying, float height)
    {
        private readonly Vector3 _home = part.LocalPosition;
        private readonly Quaternion _homeRotation = part.LocalRotation;
        private readonly Vector3 _spin = Randoms.Effects.InsideSphere().Normalized() * Randoms.Effects.Range(400f, 700f);
        private Vector3 _position = part.Position;
        private Quaternion _rotation = part.Rotation;
        private bool _isDown;

        public readonly void Return() => (part.LocalPosition, part.LocalRotation) = (_home, _homeRotation);

        public void Fly(float seconds)
        {
            velocity.Y -= Gravity * seconds;
            _position += velocity * seconds;
            var floor = Tile.DEFAULT_TERRAIN_HEIGHT + height;
            if (_position.Y <= floor && velocity.Y < 0f)
            {
                velocity = velocity.Y < -SlowestBounce ? velocity * new Vector3(Slide, -Bounce, Slide) : Vector3.Zero;
                (_position.Y, _isDown) = (floor, true);
            }

            _rotation = _isDown ? Quaternion.Slerp(_rotation, lying, 1f - MathF.Exp(-seconds / SettlingSeconds)) : Rotations.FromEuler(_spin * seconds) * _rotation;
            part.SetPositionAndRotation(_position, _rotation);
        }
    }
}
