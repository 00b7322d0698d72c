namespace Orvel.Racing.Races;

/// <summary>Looks at the car itself, and circles it if its camera can.</summary>
public partial class CinematicCameraState : RacingCameraState
{
    /// <summary>In degrees a second.</summary>
    [Copied] public float m_RotationSpeed;

    /// <summary>In degrees from behind the car.</summary>
    [Copied] public float m_StartAngle;

    private RigOrbit? _orbit;

    public override void Initialize(MachineContext context)
    {
        base.Initialize(context);
        _orbit = m_VirtualCamera.Get<RigOrbit>();
    }

    public override void StartState()
    {
        base.StartState();
        _orbit?.AxisValue = m_StartAngle;
    }

    public override void UpdateState(float deltaTime)
    {
        base.UpdateState(deltaTime);
        _orbit?.AxisInput = m_RotationSpeed;
    }

    protected override Vector3 GetLookAtPosition() => Vectors.NotSet;

    protected override void CreateLookAt() => m_LookAt = FollowTarget;

    protected override void DestroyLookAt() => m_LookAt = null;
}
