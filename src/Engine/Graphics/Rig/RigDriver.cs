namespace Orvel.Engine;

/// <summary>
/// Moves the camera on its object to the best virtual camera on the camera's layers, and blends when another becomes the best. Switching it off and on makes a cut.
/// </summary>
public sealed partial class RigDriver : Behaviour
{
    /// <summary>The object whose up direction counts as up; null for the world's.</summary>
    [Copied] public Transform? WorldUpOverride;

    /// <summary>Seconds of a blend, where the virtual camera names none of its own.</summary>
    [Copied] public float BlendTime = 0.8f;

    private VirtualCamera? _outgoing;
    private RigState _outgoingState;
    private RigState _state;
    private float _blended, _blendTime;
    private int _turn;

    /// <summary>The virtual camera that is shown, or is on its way to be.</summary>
    public VirtualCamera? LiveCamera { get; private set; }

    public bool IsBlending => _blended < _blendTime;

    /// <summary>The view that the camera got last, blends included; its raw position is the one before corrections.</summary>
    public RigState CurrentState => _state;

    private Vector3 Up => WorldUpOverride.Exists() ? WorldUpOverride.Up : Vector3.UnitY;

    /// <summary>True for the camera that is shown and for one that is being left.</summary>
    public bool IsLive(VirtualCamera? camera) => camera.Exists() && (camera == LiveCamera || (IsBlending && camera == _outgoing));

    protected override void OnDisable()
    {
        LiveCamera = _outgoing = null;
        _blended = _blendTime = 0f;
    }

    internal override void RunningChanged(bool running) => Graphics.Rigs.SetRunning(this, running);

    internal void Drive(List<VirtualCamera> all)
    {
        if (Get<Camera>() is not { } camera) return;
        Choose(Graphics.Rigs.Best(camera.CullingMask));
        UpdateStandby(all, camera);
        if (!LiveCamera.Exists()) return;
        LiveCamera.UpdateView(Up, camera.Aspect);
        _state = LiveCamera.State;
        if (IsBlending) Blend(camera);
        camera.Transform.SetPositionAndRotation(_state.Position, _state.Rotation);
        (camera.FieldOfView, camera.OrthographicSize) = (_state.FieldOfView, _state.OrthographicSize);
    }

    private void Choose(VirtualCamera? best)
    {
        if (best == LiveCamera) return;
        var hadView = LiveCamera.Exists();
        // A blend that is broken off goes on from where it was.
        _outgoing = IsBlending ? null : LiveCamera.IfExists();
        _outgoingState = _state;
        LiveCamera = best;
        _blended = 0f;
        _blendTime = !hadView || best is null ? 0f : best.BlendTime < 0f ? BlendTime : best.BlendTime;
        if (!hadView) best?.Cut();
    }

    private void Blend(Camera camera)
    {
        if (_outgoing.Exists())
        {
            _outgoing.UpdateView(Up, camera.Aspect);
            _outgoingState = _outgoing.State;
        }

        _blended += Clock.Delta;
        var ratio = Numbers.Clamp01(_blended / _blendTime);
        _state = RigState.Blend(_outgoingState, _state, Numbers.Smooth(ratio));
    }

    private void UpdateStandby(List<VirtualCamera> all, Camera camera)
    {
        var inTurn = 0;
        foreach (var other in all)
        {
            if (other.StandbyUpdate == StandbyUpdate.Never || IsLive(other) || (camera.CullingMask & 1 << other.SceneObject.Layer) == 0) continue;
            if (other.StandbyUpdate == StandbyUpdate.Always || inTurn++ == _turn) other.UpdateView(Up, camera.Aspect);
        }

        _turn = inTurn == 0 ? 0 : (_turn + 1) % inTurn;
    }
}
