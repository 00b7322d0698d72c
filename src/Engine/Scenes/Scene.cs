namespace Orvel.Engine;

/// <summary>A loaded scene: the handle to its objects. Two scenes of one name can be loaded at a time.</summary>
public sealed class Scene
{
    /// <summary>Objects whose end makes new ones are ended so many times over, then left.</summary>
    private const int MostRounds = 10;

    private readonly List<SceneObject> _roots = [];

    internal Scene(string name, int buildIndex)
    {
        Name = name;
        BuildIndex = buildIndex;
    }

    public string Name { get; }

    /// <summary>The scene's place in the list of built-in scenes, or -1 for one made in code.</summary>
    public int BuildIndex { get; }

    public ListView<SceneObject> Roots => new(_roots);

    /// <summary>True from the moment its objects come alive until it is unloaded.</summary>
    public bool IsLoaded => IsLive;

    internal bool IsLive { get; set; }

    public override string ToString() => $"{Name} (Scene)";

    internal void AddRoot(SceneObject root) => _roots.Add(root);

    // What came last usually goes first.
    internal void RemoveRoot(SceneObject root) => _roots.RemoveAt(_roots.LastIndexOf(root));

    internal void MoveRoot(SceneObject root, int index)
    {
        RemoveRoot(root);
        _roots.Insert(Math.Clamp(index, 0, _roots.Count), root);
    }

    internal void Wake()
    {
        IsLive = true;
        foreach (var root in _roots.ToArray()) root.Settle(root.Scene);
    }

    /// <summary>Ends all objects, also those that appear while others end.</summary>
    internal void End()
    {
        for (var round = 0; _roots.Count > 0 && round < MostRounds; round++)
            foreach (var root in _roots.ToArray()) root.DestroyNow();
        IsLive = false;
    }
}
