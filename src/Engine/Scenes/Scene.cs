namespace Orvel.Engine;

/// <summary>A loaded scene: the handle to its objects. Two scenes of one name can be loaded at a time.</summary>
public sealed class Scene
{
    private readonly List<SceneObject> _roots = [];

    internal Scene(string name, int buildIndex)
    {
        Name = name;
        BuildIndex = buildIndex;
    }

    public string Name { get; }

    /// <summary>The scene's place in the list of built-in scenes, or -1 for one made in code.</summary>
    public int BuildIndex { get; }

    public IReadOnlyList<SceneObject> Roots => _roots;

    /// <summary>True from the moment its objects come alive until it is unloaded.</summary>
    public bool IsLoaded => IsLive;

    internal bool IsLive { get; set; }

    internal void AddRoot(SceneObject root) => _roots.Add(root);

    internal void RemoveRoot(SceneObject root) => _roots.Remove(root);

    internal int IndexOfRoot(SceneObject root) => _roots.IndexOf(root);

    internal void MoveRoot(SceneObject root, int index)
    {
        _roots.Remove(root);
        _roots.Insert(Math.Clamp(index, 0, _roots.Count), root);
    }
}

/// <summary>A scene on its way: its handle at once, its objects in a later frame.</summary>
public sealed class SceneLoad : AsyncOperation
{
    internal SceneLoad(Scene scene, bool additive)
    {
        Scene = scene;
        IsAdditive = additive;
    }

    public Scene Scene { get; }

    internal bool IsAdditive { get; }
}
