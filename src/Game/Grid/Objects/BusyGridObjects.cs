namespace Orvel.Racing.Grids;

/// <summary>
/// The things of a board that do something in every frame. Most are grounds, which never do, and asking each of them would
/// cost a third of a race's frame.
/// </summary>
/// <param name="hook">The method of <see cref="GridObjectComponent"/> that one of their components must replace.</param>
internal sealed class BusyGridObjects(GridObjectManager manager, string hook)
{
    private readonly Dictionary<Type, bool> _isBusy = [];
    private readonly List<GridObject> _things = [];
    private Predicate<GridObjectComponent>? _isBusyTest;
    private int _version = -1;

    /// <summary>In the manager's order. What comes while the list is walked waits for the next frame.</summary>
    public List<GridObject> Find()
    {
        if (_version == manager.Version) return _things;
        _version = manager.Version;
        _things.Clear();
        AddFrom(manager.SnappingGridObjects);
        AddFrom(manager.FreeformGridObjects);
        return _things;
    }

    private void AddFrom(List<GridObject> all)
    {
        foreach (var thing in all)
            if (thing.Exists() && thing.m_GridObjectComponents.Exists(_isBusyTest ??= IsBusy)) _things.Add(thing);
    }

    private bool IsBusy(GridObjectComponent component)
    {
        var type = component.GetType();
        return _isBusy.TryGetValue(type, out var isBusy)
            ? isBusy
            : _isBusy[type] = type.GetMethod(hook, [typeof(float)])!.DeclaringType != typeof(GridObjectComponent);
    }
}
