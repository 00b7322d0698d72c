namespace Orvel.Engine;

/// <summary>When a virtual camera that nobody sees goes on following its targets.</summary>
public enum StandbyUpdate
{
    Never,
    Always,

    /// <summary>One such camera a frame, in turn.</summary>
    RoundRobin,
}

/// <summary>
/// A place to see from. A <see cref="RigDriver"/> shows the one with the highest priority on its camera's layers. Without a
/// <see cref="RigPosition"/> it stands where its object stands; without something to look at it looks where its object looks.
/// </summary>
public sealed partial class VirtualCamera : Behaviour
{
    /// <summary>What the camera's position goes by.</summary>
    [Copied] public Transform? Follow;

    /// <summary>What the camera turns to.</summary>
    [Copied] public Transform? LookAt;

    /// <summary>The vertical angle, in degrees.</summary>
    [Copied] public float FieldOfView = 60f;

    /// <summary>Half the height that an orthographic camera sees, in units.</summary>
    [Copied] public float OrthographicSize = 5f;

    /// <summary>What happens while another camera is live.</summary>
    [Copied] public StandbyUpdate StandbyUpdate = StandbyUpdate.RoundRobin;

    /// <summary>Seconds of the blend to this camera; negative takes the driver's.</summary>
    [Copied] public float BlendTime = -1f;

    /// <summary>
    /// Seconds in which the view swings round what the next camera follows when this one is left; 0 for the straight way, in the next one's time.
    /// </summary>
    [Copied] public float SwingAwayTime;

    /// <summary>How long the camera takes to turn to what it looks at, in seconds; 0 for at once.</summary>
    [Copied] public float AimDamping;

    [Copied] private int _priority = 10;

    private RigState _state;
    private double _lastUpdate = double.NegativeInfinity;
    private long _lastFrame = -1;

    /// <summary>The highest one is shown; among equals the one that was raised or switched on last.</summary>
    public int Priority
    {
        get => _priority;
        set
        {
            if (value > _priority) Graphics.Rigs.Raise(this);
            _priority = value;
        }
    }

    /// <summary>The view as it was last found.</summary>
    public RigState State => _state;

    /// <summary>Width by height of the picture that the view was last found for.</summary>
    public float Aspect { get; private set; } = 1f;

    /// <summary>When the camera was raised, among all.</summary>
    internal long Raised { get; set; }

    /// <summary>Makes the next update jump to where the camera belongs.</summary>
    public void Cut()
    {
        _lastUpdate = double.NegativeInfinity;
        _lastFrame = -1;
    }

    internal override void RunningChanged(bool running) => Graphics.Rigs.SetRunning(this, running);

    /// <summary>Finds the view anew, once a frame at most.</summary>
    internal void UpdateView(Vector3 up, float aspect)
    {
        if (_lastFrame == Clock.FrameCount) return;
        _lastFrame = Clock.FrameCount;
        var now = Clock.Time;
        var moment = new RigMoment((float)Math.Min(now - _lastUpdate, 1000.0), double.IsNegativeInfinity(_lastUpdate), aspect);
        _lastUpdate = now;
        Aspect = aspect;
        _state = Start(up);
        if (Follow.Exists() && Get<RigPosition>() is { Enabled: true } position)
        {
            position.CallMove(this, Follow, ref _state, moment);
            Transform.Position = _state.RawPosition;
        }

        CallExtensions(RigStage.Position, moment.DeltaTime);
        if (LookAt.Exists()) Turn(LookAt.Position, moment);
        CallExtensions(RigStage.Aim, moment.DeltaTime);
        CallExtensions(RigStage.Final, moment.DeltaTime);
    }

    private RigState Start(Vector3 up) => new()
    {
        RawPosition = Transform.Position,
        RawRotation = Transform.Rotation,
        RotationCorrection = Quaternion.Identity,
        ReferenceUp = up,
        FieldOfView = FieldOfView,
        OrthographicSize = OrthographicSize,
    };

    private void Turn(Vector3 point, in RigMoment moment)
    {
        var way = point - _state.Position;
        if (way.LengthSquared() < 1e-8f) return;
        _state.RawRotation = Quaternion.Slerp(_state.RawRotation, Rotations.Look(way, _state.ReferenceUp), moment.Damp(AimDamping));
        Transform.Rotation = _state.RawRotation;
    }

    private void CallExtensions(RigStage stage, float deltaTime)
    {
        var components = SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is RigExtension { Enabled: true } extension) extension.CallAfterStage(this, stage, ref _state, deltaTime);
    }
}
