namespace Orvel.Engine;

/// <summary>Loads, unloads and lists scenes. Their contents are builders, registered under their names.</summary>
public sealed class SceneStore
{
    private readonly List<(string Name, Action Build)> _builders = [];
    private readonly List<Scene> _living = [];
    private readonly List<SceneLoad> _loads = [];
    private readonly List<(Scene Scene, AsyncOperation Operation)> _unloads = [];
    private Scene? _building;

    internal SceneStore()
    {
        Kept = CreateLive("Kept");
        Templates = new Scene("Templates", -1);
        Active = CreateLive("");
    }

    /// <summary>The scene in which new objects appear.</summary>
    public Scene Active { get; private set; }

    /// <summary>Raised when a scene's objects are alive; with true when it was added to others.</summary>
    public event Action<Scene, bool>? Loaded;

    public event Action<Scene>? Unloaded;

    /// <summary>The loaded scenes in the order in which they were loaded, and that of the objects kept across changes.</summary>
    public IReadOnlyList<Scene> Living => _living;

    internal Scene Kept { get; }

    /// <summary>Holds the templates; nothing in it ever comes alive.</summary>
    internal Scene Templates { get; }

    internal Scene ForNewObjects => _building ?? Active;

    /// <summary>Puts a scene on the list of built-in scenes; the first has build index 0.</summary>
    public void Register(string name, Action build) => _builders.Add((name, build));

    public bool CanLoad(string name) => IndexOf(name) >= 0;

    /// <summary>Loads a scene; its objects are there in the next frame. Answers null, with an error, when there is no such scene.</summary>
    public SceneLoad? Load(string name, bool additive = false)
    {
        var index = IndexOf(name);
        if (index >= 0) return Load(index, additive);
        Log.Error($"There is no scene \"{name}\". Register it with Scenes.Register.");
        return null;
    }

    public SceneLoad? Load(int buildIndex, bool additive = false)
    {
        if (buildIndex < 0 || buildIndex >= _builders.Count)
        {
            Log.Error($"There is no scene with build index {buildIndex}; {_builders.Count} are registered.");
            return null;
        }

        var load = new SceneLoad(new Scene(_builders[buildIndex].Name, buildIndex), additive);
        _loads.Add(load);
        return load;
    }

    /// <summary>An empty scene that is alive at once.</summary>
    public Scene Create(string name) => CreateLive(name);

    /// <summary>Takes a scene away with the frame's destructions.</summary>
    public AsyncOperation Unload(Scene scene)
    {
        var operation = new AsyncOperation();
        _unloads.Add((scene, operation));
        return operation;
    }

    public bool SetActive(Scene scene)
    {
        if (!scene.IsLive) return false;
        Active = scene;
        return true;
    }

    /// <summary>The first loaded scene of that name.</summary>
    public Scene? Find(string name)
    {
        foreach (var scene in _living)
            if (scene != Kept && scene.Name == name) return scene;
        return null;
    }

    /// <summary>Builds objects that stay asleep in the given scene.</summary>
    internal T BuildIn<T>(Scene scene, Func<T> build)
    {
        var outer = _building;
        _building = scene;
        try
        {
            return build();
        }
        finally
        {
            _building = outer;
        }
    }

    internal void FinishLoads()
    {
        for (var i = 0; i < _loads.Count; i++) Finish(_loads[i]);
        _loads.Clear();
    }

    internal void FinishUnloads()
    {
        for (var i = 0; i < _unloads.Count; i++)
        {
            var (scene, operation) = _unloads[i];
            End(scene);
            operation.Complete();
        }

        _unloads.Clear();
    }

    private void Finish(SceneLoad load)
    {
        var scene = load.Scene;
        try
        {
            BuildIn(scene, () =>
            {
                _builders[scene.BuildIndex].Build();
                return true;
            });
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
        }

        if (!load.IsAdditive)
            foreach (var other in _living.ToArray())
                if (other != Kept) End(other);
        scene.IsLive = true;
        _living.Add(scene);
        if (!load.IsAdditive) Active = scene;
        foreach (var root in new List<SceneObject>(scene.Roots)) root.WakeTree();
        Loaded?.Invoke(scene, load.IsAdditive);
        load.Complete();
    }

    private void End(Scene scene)
    {
        if (!_living.Remove(scene)) return;
        foreach (var root in new List<SceneObject>(scene.Roots)) root.DestroyNow();
        scene.IsLive = false;
        if (Active == scene) Active = _living.Find(other => other != Kept) ?? CreateLive("");
        Unloaded?.Invoke(scene);
    }

    private Scene CreateLive(string name)
    {
        var scene = new Scene(name, -1) { IsLive = true };
        _living.Add(scene);
        return scene;
    }

    private int IndexOf(string name) => _builders.FindIndex(builder => builder.Name == name);
}
