namespace Orvel.Engine;

/// <summary>
/// Moves the parts of its object by the states of a controller. Disabled it keeps its place; when its object was switched off it starts afresh.
/// </summary>
public sealed partial class Animator : MotionPlayer
{
    /// <summary>How fast all clips run; 0 holds them.</summary>
    [Copied] public float Speed = 1f;

    /// <summary>Runs at its own pace when game time is slowed or stopped.</summary>
    [Copied] public bool IgnoresTimeScale;

    private AnimatorMachine? _machine;

    /// <summary>The states, clips and ways between them; an override is put here too.</summary>
    [Copied] public AnimatorController? Controller { get; set; }

    public int LayerCount => Machine?.Layers.Length ?? 0;

    private AnimatorMachine? Machine
    {
        get
        {
            if (_machine is not null && (!Controller.Exists() || !_machine.Fits(Controller)))
            {
                _machine.PutBack();
                _machine.End();
                _machine = null;
            }

            return _machine ??= Controller.Exists() ? new AnimatorMachine(this, Controller) : null;
        }
    }

    /// <summary>A number for a name, by which parameters and states can be asked for too.</summary>
    public static int Hash(string name)
    {
        var hash = 2166136261u;
        foreach (var letter in name) hash = (hash ^ letter) * 16777619u;
        return name.Length == 0 ? 0 : (int)hash;
    }

    /// <summary>The seconds of the controller's first clip of that name, or 0.</summary>
    public float LengthOf(string clip) => Controller?.Clips.Find(one => one.Name == clip)?.Length ?? 0f;

    /// <summary>Shows a state at once, from the given part of its clip on. Without a layer it is the first one that has the state.</summary>
    public void Play(string state, int layer = -1, float normalizedTime = 0f) => Play(Hash(state), layer, normalizedTime);

    public void Play(int stateHash, int layer = -1, float normalizedTime = 0f) => Enter(stateHash, 0f, layer, normalizedTime);

    /// <summary>Fades into a state over so many seconds.</summary>
    public void CrossFade(string state, float seconds, int layer = -1, float normalizedTime = 0f) =>
        Enter(Hash(state), seconds, layer, normalizedTime);

    /// <summary>What a layer shows; while it fades, what it leaves.</summary>
    public AnimatorStateInfo StateOf(int layer) => LayerAt(layer)?.Current ?? default;

    /// <summary>What a layer fades into, if it does.</summary>
    public AnimatorStateInfo NextStateOf(int layer) => LayerAt(layer)?.Next ?? default;

    public void SetWeight(int layer, float weight)
    {
        if (LayerAt(layer) is { } found) found.Weight = weight;
    }

    /// <summary>The first behaviour of a kind on the controller's states, or null.</summary>
    public T? GetBehaviour<T>() where T : class => GetBehaviours<T>() is [var first, ..] ? first : null;

    /// <summary>All behaviours of a kind on the controller's states.</summary>
    public List<T> GetBehaviours<T>() where T : class
    {
        var found = new List<T>();
        foreach (var layer in Machine?.Layers ?? []) layer.Behaviours.AddTo(found);
        return found;
    }

    /// <summary>Moves on by hand, as a frame of so many seconds would.</summary>
    public void Step(float seconds) => Machine?.Step(seconds);

    /// <summary>Holds the present pose until another state is entered.</summary>
    public void Stop()
    {
        foreach (var layer in Machine?.Layers ?? []) layer.Stop();
    }

    /// <summary>Looks the animated parts up anew, after parts of the object came or went. The state stays.</summary>
    public override void Rebind()
    {
        _machine?.PutBack();
        base.Rebind();
        _machine?.BindClips();
    }

    protected override void OnDestroy() => _machine?.End();

    // Also one that was disabled before hears of its object being switched off.
    internal override void Sleep()
    {
        base.Sleep();
        if (!SceneObject.IsActive) Guard.Call(this, static animator => animator._machine?.Reset());
    }

    internal override void Advance() => Step(IgnoresTimeScale ? Doors.Clock.UnscaledDelta : Doors.Clock.Delta);

    private AnimatorLayer? LayerAt(int index) => Machine?.Layers is { } layers && index >= 0 && index < layers.Length ? layers[index] : null;

    private void Enter(int stateHash, float fade, int layer, float rounds)
    {
        if (Machine is not { } machine) return;
        for (var i = 0; i < machine.Layers.Length; i++)
        {
            if ((layer >= 0 && i != layer) || machine.Layers[i].Find(stateHash) is not { } state) continue;
            machine.Layers[i].Enter(state, fade, rounds);
            machine.Show();
            return;
        }

        Log.Warning($"\"{Name}\" has no such state in its controller \"{Controller!.Name}\".", this);
    }
}
