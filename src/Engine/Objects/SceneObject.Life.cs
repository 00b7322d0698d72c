namespace Orvel.Engine;

// Where an object stands, whether it is awake there, and how its components hear of it.
public sealed partial class SceneObject
{
    private bool _ends;
    private bool _isEnding;

    /// <summary>The object's own switch.</summary>
    public bool ActiveSelf { get; private set; } = true;

    /// <summary>True when the object and all its ancestors are switched on.</summary>
    public bool IsActive { get; private set; } = true;

    /// <summary>True while components get their callbacks: active, in a living scene, not about to end.</summary>
    internal bool IsAwake { get; private set; }

    public void SetActive(bool active)
    {
        if (ActiveSelf == active || IsDestroyed) return;
        ActiveSelf = active;
        Settle(Scene);
    }

    /// <summary>Keeps the object, with all below it, when another scene takes over.</summary>
    public void KeepAcrossScenes()
    {
        Transform.SetParent(null);
        MoveToScene(GameEngine.Current.Scenes.Kept);
    }

    /// <summary>Moves a root object with all below it to another scene.</summary>
    public void MoveToScene(Scene scene)
    {
        if (Transform.Parent is not null) throw new InvalidOperationException($"Only root objects change scenes; \"{Name}\" has a parent.");
        if (scene == Scene) return;
        Leave();
        Place(null, scene);
    }

    /// <summary>Gives an object that stands nowhere its place, and wakes it when it is on there.</summary>
    internal void Place(Transform? parent, Scene scene)
    {
        Join(parent, scene);
        Settle(scene);
    }

    internal void Join(Transform? parent, Scene scene)
    {
        if (parent is null) scene.AddRoot(this);
        else Transform.SetParentOnly(parent);
    }

    internal void Leave()
    {
        if (Transform.HasEnded)
            throw new InvalidOperationException($"\"{Name}\" is being destroyed; it can't move any more. Move it before its destroyed callback.");
        Unlink();
    }

    /// <summary>Brings the tree in line with its switches and its place, then tells the components of each object that woke or fell asleep.</summary>
    internal void Settle(Scene scene)
    {
        var walk = GameEngine.Current.Walk;
        var start = walk.Count;
        var above = Transform.Parent?.SceneObject;
        Spread(above?.IsActive ?? true, above?._isEnding ?? false, scene, walk);
        Tell(walk, start, static component => component.KeepUp());
    }

    /// <summary>Ends the tree: all of it falls asleep, then hears of its end while it still reads as existing, then reads as missing.</summary>
    internal void End()
    {
        if (_isEnding || IsDestroyed) return;
        _ends = true;
        Settle(Scene);
        var walk = GameEngine.Current.Walk;
        var start = walk.Count;
        // Callbacks may add to the tree, so look again until all of it has heard. What they move out of it in time lives on.
        for (GatherLiving(walk); walk.Count > start; GatherLiving(walk))
            Tell(walk, start, static component =>
            {
                if (component.SceneObject._isEnding) component.End();
            });
        if (IsDestroyed) return;
        Unlink();
        MarkTree();
    }

    /// <summary>Takes over the switches of the object that this one is a copy of.</summary>
    internal void CopySwitches(SceneObject source)
    {
        Tag = source.Tag;
        Layer = source.Layer;
        IsHidden = source.IsHidden;
        ActiveSelf = source.ActiveSelf;
        IsActive = ActiveSelf && (Transform.Parent?.SceneObject.IsActive ?? true);
    }

    private void Spread(bool parentActive, bool parentEnding, Scene scene, List<Component> changed)
    {
        var active = parentActive && ActiveSelf;
        var ending = parentEnding || _ends;
        var awake = active && !ending && scene.IsLive;
        if (active == IsActive && ending == _isEnding && awake == IsAwake && scene == Scene) return;
        IsActive = active;
        _isEnding = ending;
        Scene = scene;
        if (awake != IsAwake) changed.AddRange(_components);
        IsAwake = awake;
        foreach (var child in Transform.Below) child.SceneObject.Spread(active, ending, scene, changed);
    }

    // The list is shared by nested walks: each tells its own stretch and cuts it off again.
    private static void Tell(List<Component> walk, int start, Action<Component> tell)
    {
        var end = walk.Count;
        for (var i = start; i < end; i++) tell(walk[i]);
        walk.RemoveRange(start, walk.Count - start);
    }

    private void GatherLiving(List<Component> found)
    {
        foreach (var component in _components)
            if (!component.HasEnded) found.Add(component);
        foreach (var child in Transform.Below) child.SceneObject.GatherLiving(found);
    }

    private void Unlink()
    {
        if (Transform.Parent is null) Scene.RemoveRoot(this);
        else Transform.SetParentOnly(null);
    }

    private void MarkTree()
    {
        foreach (var component in _components) component.MarkDestroyed();
        MarkDestroyed();
        IsActive = false;
        foreach (var child in Transform.Below) child.SceneObject.MarkTree();
    }
}
