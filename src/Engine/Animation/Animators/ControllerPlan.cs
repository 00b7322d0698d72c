namespace Orvel.Engine;

/// <summary>A layer of a controller: states of which one is shown at a time.</summary>
internal sealed class ControllerLayer(string name, float weight)
{
    public string Name => name;
    public float Weight => weight;
    public List<ControllerState> States { get; } = [];
    public List<ControllerTransition> Transitions { get; } = [];

    /// <summary>True once the ways know their states.</summary>
    public bool IsConnected { get; set; }

    /// <summary>What makes the behaviours of states and groups, by their paths.</summary>
    public List<(string Path, Func<StateBehaviour> Make)> Behaviours { get; } = [];

    public ControllerState? Find(int hash) => States.Find(state => state.NameHash == hash || state.PathHash == hash);

    public ControllerState? Find(string name) => States.Find(state => state.Path == name) ?? States.Find(state => state.Name == name);
}

/// <summary>A state of a layer. States "Powers/On" and "Powers/Off" make the group "Powers".</summary>
internal sealed class ControllerState(string layer, string path, AnimationClip? clip, float speed, string tag)
{
    public string Path => path;
    public string Name { get; } = path[(path.LastIndexOf('/') + 1)..];
    public string Group { get; } = path[..Math.Max(0, path.LastIndexOf('/'))];
    public AnimationClip? Clip => clip;
    public float Speed => speed;
    public int NameHash { get; } = Animator.Hash(path[(path.LastIndexOf('/') + 1)..]);
    public int PathHash { get; } = Animator.Hash(layer + "/" + path);
    public int TagHash { get; } = Animator.Hash(tag);
}

/// <summary>A way between two states; without a "from" it starts anywhere.</summary>
internal sealed class ControllerTransition(string? from, string to, float fade, When[] conditions)
{
    private readonly bool _hasTrigger = Array.Exists(conditions, static when => when.ParameterKind == ParameterKind.Trigger);
    private ControllerState? _from;

    public ControllerState? To { get; private set; }

    public float Fade => fade;

    public When[] Conditions => conditions;

    /// <summary>Finds the states by their names.</summary>
    public void Connect(AnimatorController controller, ControllerLayer layer)
    {
        _from = from is null ? null : layer.Find(from);
        To = layer.Find(to);
        var missing = To is null ? to : from is not null && _from is null ? from : null;
        if (missing is null) return;
        To = null;
        Log.Error(
            $"Controller \"{controller.Name}\" has a way from \"{from ?? "anywhere"}\" to \"{to}\", but no state \"{missing}\" on layer " +
            $"\"{layer.Name}\".", controller);
    }

    /// <summary>A state is entered again from itself only when a trigger asks for it, or it would never get past its start.</summary>
    public bool StartsAt(ControllerState state) => To is not null && (from is null ? To != state || _hasTrigger : _from == state);
}
