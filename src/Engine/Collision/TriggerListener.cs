namespace Orvel.Engine;

/// <summary>
/// Hears when other colliders enter and leave the solid colliders of its object, as they stand in its late frame call. Only listeners ask, so
/// volumes that nobody listens to cost nothing. What passes through within one frame is not heard of.
/// </summary>
public abstract class TriggerListener : Behaviour
{
    private readonly List<SolidCollider> _volumes = [];
    private List<Collider> _inside = [];
    private List<Collider> _before = [];

    /// <summary>Also for what is inside already when the listener is switched on.</summary>
    protected virtual void OnTriggerEnter(Collider other)
    {
    }

    /// <summary>Also for what was switched off, but not for what was destroyed.</summary>
    protected virtual void OnTriggerExit(Collider other)
    {
    }

    protected sealed override void OnLateFrame()
    {
        (_before, _inside) = (_inside, _before);
        _inside.Clear();
        _volumes.Clear();
        SceneObject.GetAll(_volumes);
        foreach (var volume in _volumes) Physics.AddOverlaps(volume, _inside);

        // A notice may switch the listener off, which empties both lists.
        for (var i = 0; i < _before.Count; i++)
            if (_before[i].Exists() && !_inside.Contains(_before[i])) OnTriggerExit(_before[i]);
        for (var i = 0; i < _inside.Count; i++)
            if (_inside[i].Exists() && !_before.Contains(_inside[i])) OnTriggerEnter(_inside[i]);
    }

    internal override void RunningChanged(bool running)
    {
        _inside.Clear();
        _before.Clear();
    }
}
