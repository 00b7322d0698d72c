namespace Orvel.Engine;

/// <summary>
/// Moves the camera on its object to the best virtual camera on the camera's layers, and blends when another becomes the best.
/// Switching it off and on makes a cut.
/// </summary>
public sealed partial class RigDriver : Behaviour
{
    /// <summary>The object whose up direction counts as up; null for the world's.</summary>
    [Copied] public Transform? WorldUpOverride;

    /// <summary>Seconds of a blend, where the virtual camera names none of its own.</summary>
    [Copied] public float BlendTime = 0.8f;

    // The live camera comes last. A blend that is broken off goes on below the new one, so the view keeps up with what moves.
    private readonly List<Shot> _shots = [];
    private RigState _state;
    private int _turn;

    /// <summary>The virtual camera that is shown, or is on its way to be.</summary>
    public VirtualCamera? LiveCamera { get; private set; }

    public bool IsBlending => _shots.Count > 1;

    /// <summary>The view that the camera got last, blends included; its raw position is the one before corrections.</summary>
    public RigState CurrentState => _state;

    private Vector3 Up => WorldUpOverride.Exists() ? WorldUpOverride.Up : Vector3.UnitY;

    /// <summary>True for the camera that is shown and for those that are being left.</summary>
    public bool IsLive(VirtualCamera? camera)
    {
        foreach (var shot in _shots)
            if (shot.Camera == camera) return camera.Exists();
        return false;
    }

    protected override void OnDisable()
    {
        LiveCamera = null;
        _shots.Clear();
    }

    internal override void RunningChanged(bool running) => Graphics.Rigs.SetRunning(this, running);

    internal void Drive(List<VirtualCamera> all)
    {
        if (Get<Camera>() is not { } camera) return;
        Choose(Graphics.Rigs.Best(camera.CullingMask));
        UpdateStandby(all, camera);
        if (!LiveCamera.Exists()) return;
        Blend(camera);
        camera.Transform.SetPositionAndRotation(_state.Position, _state.Rotation);
        camera.FieldOfView = _state.FieldOfView;
        camera.OrthographicSize = _state.OrthographicSize;
    }

    private void Choose(VirtualCamera? best)
    {
        if (best == LiveCamera) return;
        var left = LiveCamera.IfExists();
        LiveCamera = best;
        var isSwing = left is { SwingAwayTime: > 0f } && best is { Follow: not null };
        var seconds = left is null || best is null ? 0f : isSwing ? left.SwingAwayTime : best.BlendTime < 0f ? BlendTime : best.BlendTime;
        if (seconds <= 0f) _shots.Clear();
        if (best is null) return;
        _shots.Add(new Shot(best, seconds, isSwing));
        if (left is null) best.Cut();
    }

    private void Blend(Camera camera)
    {
        var covered = 0;
        for (var i = 0; i < _shots.Count; i++)
        {
            var shot = _shots[i] = _shots[i] with { Age = _shots[i].Age + Clock.Delta };
            // One that was destroyed leaves its last view behind.
            if (shot.Camera.Exists()) shot.Camera.UpdateView(Up, camera.Aspect);
            if (shot.Age >= shot.Seconds) covered = i;
            _state = i == covered ? shot.Camera.State : Between(_state, shot);
        }

        _shots.RemoveRange(0, covered);
    }

    private static RigState Between(in RigState before, in Shot shot)
    {
        var ratio = Numbers.Smooth(shot.Age / shot.Seconds);
        return shot.IsSwing && shot.Camera.Follow.Exists()
            ? RigState.Swing(before, shot.Camera.State, shot.Camera.Follow.Position, ratio)
            : RigState.Blend(before, shot.Camera.State, ratio);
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

    private readonly record struct Shot(VirtualCamera Camera, float Seconds, bool IsSwing, float Age = 0f);
}
