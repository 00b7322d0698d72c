namespace Orvel.Engine;

public sealed partial class SceneObject
{
    /// <summary>The first component that is a <typeparamref name="T"/>: the class itself, a derived one, or an interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
            if (component is T found) return found;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in _components)
            if (type.IsInstanceOfType(component)) return component;
        return null;
    }

    /// <summary>Adds all components of a kind to a list, in the order in which they were added.</summary>
    public void GetAll<T>(List<T> found) where T : class
    {
        foreach (var component in _components)
            if (component is T match) found.Add(match);
    }

    /// <summary>The nearest component of a kind on the object itself or above it.</summary>
    public T? GetInParents<T>(bool includeInactive = false) where T : class
    {
        for (var at = Transform; at is not null; at = at.Parent)
            if ((includeInactive || at.SceneObject.IsActive) && at.SceneObject.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>The first component of a kind on the object itself or below it, in tree order.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActive) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in Transform.Below)
            if (child.SceneObject.GetInChildren<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>Adds all components of a kind on the object and below it to a list, in tree order.</summary>
    public void GetAllInChildren<T>(List<T> found, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActive) return;
        GetAll(found);
        foreach (var child in Transform.Below) child.SceneObject.GetAllInChildren(found, includeInactive);
    }

    public List<T> GetAllInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        GetAllInChildren(found, includeInactive);
        return found;
    }

    /// <summary>An active object of the loaded scenes by its name, or by a path such as "Stage/Camera".</summary>
    public static SceneObject? Find(string name)
    {
        foreach (var scene in GameEngine.Current.Scenes.Living)
            foreach (var root in scene.Roots)
                if (FindBelow(root, name) is { } found) return found;
        return null;
    }

    /// <summary>All components of a kind in the loaded scenes.</summary>
    public static List<T> FindAll<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var scene in GameEngine.Current.Scenes.Living)
            foreach (var root in scene.Roots) root.GetAllInChildren(found, includeInactive);
        return found;
    }

    /// <summary>The first component of a kind in the loaded scenes.</summary>
    public static T? FindFirst<T>(bool includeInactive = false) where T : class
    {
        foreach (var scene in GameEngine.Current.Scenes.Living)
            foreach (var root in scene.Roots)
                if (root.GetInChildren<T>(includeInactive) is { } found) return found;
        return null;
    }

    private static SceneObject? FindBelow(SceneObject at, string name)
    {
        if (!at.IsActive) return null;
        if (at.Name == name) return at;
        var slash = name.IndexOf('/');
        if (slash > 0 && name.AsSpan(0, slash).SequenceEqual(at.Name) &&
            at.Transform.Find(name[(slash + 1)..]) is { SceneObject.IsActive: true } found) return found.SceneObject;
        foreach (var child in at.Transform.Below)
            if (FindBelow(child.SceneObject, name) is { } below) return below;
        return null;
    }
}
