namespace Orvel.Engine;

/// <summary>A named thing in a scene: a place in the tree of objects, with components that make it do something.</summary>
public sealed partial class SceneObject : EngineObject
{
    private readonly List<Component> _components = [];
    private bool _activeSelf = true;
    private int _layer;

    /// <summary>Makes an object at the root of the active scene, or under a parent.</summary>
    public SceneObject(string name = "SceneObject", Transform? parent = null)
        : this(name, parent is null ? GameEngine.Current.Scenes.ForNewObjects : parent.SceneObject.Scene, parent)
    {
    }

    internal SceneObject(string name, Scene scene, Transform? parent)
    {
        Name = name;
        Transform = new Transform();
        Transform.Attach(this);
        _components.Add(Transform);
        Scene = scene;
        if (parent is null) scene.AddRoot(this);
        else Transform.SetParentOnly(parent);
        IsActive = parent is null || parent.SceneObject.IsActive;
        if (IsAwake) Transform.Wake();
    }

    public Transform Transform { get; }

    /// <summary>The scene that the object lives in; templates live in one that is never shown.</summary>
    public Scene Scene { get; private set; }

    public string Tag { get; set; } = "";

    /// <summary>The layer, 0 to 31; see <see cref="Layers"/>.</summary>
    public int Layer
    {
        get => _layer;
        set => _layer = value is >= 0 and < 32
            ? value
            : throw new ArgumentOutOfRangeException(nameof(value), value, $"\"{Name}\" can't be on layer {value}; there are layers 0 to 31.");
    }

    /// <summary>The object's own switch.</summary>
    public bool ActiveSelf => _activeSelf;

    /// <summary>True when the object and all its ancestors are switched on.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Left out of searches for all objects of a kind's scene listing; for helpers of the engine and the framework.</summary>
    public bool IsHidden { get; set; }

    public IReadOnlyList<Component> Components => _components;

    /// <summary>True while components get their callbacks: active, in a living scene.</summary>
    internal bool IsAwake => IsActive && Scene.IsLive && !IsDestroyed;

    public void SetActive(bool active)
    {
        if (_activeSelf == active) return;
        _activeSelf = active;
        SpreadActive(Transform.Parent is null || Transform.Parent.SceneObject.IsActive);
    }

    /// <summary>Puts the object and everything below it on a layer.</summary>
    public void SetLayerOfTree(int layer)
    {
        Layer = layer;
        foreach (var child in Transform.Children) child.SceneObject.SetLayerOfTree(layer);
    }

    public T Add<T>() where T : Component, new() => (T)Attach(new T());

    public Component Add(Type type) => Attach((Component)Activator.CreateInstance(type)!);

    /// <summary>The component of that kind, added first when the object lacks it.</summary>
    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>Keeps the object, with all below it, when another scene takes over.</summary>
    public void KeepAcrossScenes()
    {
        if (Transform.Parent is not null) Transform.SetParent(null);
        MoveToScene(GameEngine.Current.Scenes.Kept);
    }

    /// <summary>Moves a root object with all below it to another scene.</summary>
    public void MoveToScene(Scene scene)
    {
        if (scene == Scene) return;
        if (Transform.Parent is not null) throw new InvalidOperationException($"Only root objects change scenes; \"{Name}\" has a parent.");
        Scene.RemoveRoot(this);
        scene.AddRoot(this);
        SetScene(scene);
        if (IsAwake) WakeTree();
    }

    internal void MoveUnder(Transform? parent)
    {
        if (Transform.Parent is null) Scene.RemoveRoot(this);
        var scene = parent?.SceneObject.Scene ?? Scene;
        Transform.SetParentOnly(parent);
        if (parent is null) scene.AddRoot(this);
        if (scene != Scene) SetScene(scene);
        SpreadActive(parent is null || parent.SceneObject.IsActive);
        if (IsAwake) WakeTree();
    }

    /// <summary>Gives components their first callbacks, or enables them again, in tree order.</summary>
    internal void WakeTree()
    {
        if (!IsAwake) return;
        for (var i = 0; i < _components.Count && IsAwake; i++) _components[i].Wake();
        for (var i = 0; i < Transform.ChildCount && IsAwake; i++) Transform.Children[i].SceneObject.WakeTree();
    }

    internal void Remove(Component component) => _components.Remove(component);

    private Component Attach(Component component)
    {
        if (IsDestroyed) throw new InvalidOperationException($"\"{Name}\" is destroyed; nothing can be added to it.");
        foreach (var needed in ComponentKind.Of(component.GetType()).Needs)
            if (!Has(needed)) Add(needed);
        component.Attach(this);
        _components.Add(component);
        if (IsAwake) component.Wake();
        return component;
    }

    private bool Has(Type type)
    {
        foreach (var component in _components)
            if (type.IsInstanceOfType(component)) return true;
        return false;
    }

    private void SetScene(Scene scene)
    {
        Scene = scene;
        foreach (var child in Transform.Children) child.SceneObject.SetScene(scene);
    }

    private void SpreadActive(bool parentActive)
    {
        var active = parentActive && _activeSelf;
        if (active == IsActive) return;
        IsActive = active;
        if (active && Scene.IsLive)
            for (var i = 0; i < _components.Count && IsActive; i++) _components[i].Wake();
        else if (!active && Scene.IsLive)
            for (var i = 0; i < _components.Count && !IsActive; i++) _components[i].Sleep();
        for (var i = 0; i < Transform.ChildCount && IsActive == active; i++)
            Transform.Children[i].SceneObject.SpreadActive(active);
    }
}
