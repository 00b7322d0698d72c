namespace Orvel.Racing.Grids;

/// <summary>Grid objects on their way out: they wait for the late frame, then shrink away in a puff.</summary>
internal sealed class DeletionQueue(Action<GridObject> beforeShrinking, Action<GridObject> refused)
{
    private const float ShrinkSeconds = 0.5f;
    private const float PuffHeight = 0.5f;

    private readonly List<GridObject> _waiting = [];
    private readonly Dictionary<GridObject, Tween> _shrinking = [];

    public bool Contains(GridObject thing) => _waiting.Contains(thing) || _shrinking.ContainsKey(thing);

    public void Add(GridObject? thing)
    {
        if (!thing.Exists() || _waiting.Contains(thing)) return;
        thing.LockTouches = true;
        _waiting.Add(thing);
    }

    /// <summary>Deletes what waits, the latest first. What joins meanwhile waits for the next run.</summary>
    public void Run(StageElementsAccessor? accessor)
    {
        for (var i = _waiting.Count - 1; i >= 0; i--)
        {
            if (i >= _waiting.Count) continue;
            var thing = _waiting[i];
            _waiting.RemoveAt(i);
            if (!thing.Exists() || thing.HasCleanedUp) continue;
            if (thing.m_GridObjectAttributes is { m_IsDestructible: true, m_DestroyImmediately: false }) Shrink(thing, accessor);
            else Finish(thing);
        }
    }

    public void Clear()
    {
        _waiting.Clear();
        foreach (var tween in _shrinking.Values) tween.Kill();
        _shrinking.Clear();
    }

    private void Shrink(GridObject thing, StageElementsAccessor? accessor)
    {
        if (_shrinking.ContainsKey(thing)) return;
        beforeShrinking(thing);
        _shrinking[thing] = thing.Transform.ScaleTo(0f, ShrinkSeconds).Ease(Ease.OutExpo).On(accessor?.SequenceUpdateType ?? default).Done(() => OnShrunk(thing));
        accessor?.ParticleProvider?.GetParticleSystem("ExplosionParticle", -1)?.Play(true, thing.Transform.Position + Vector3.UnitY * PuffHeight);
    }

    private void OnShrunk(GridObject thing)
    {
        _shrinking.Remove(thing);
        if (!thing.Exists() || thing.HasCleanedUp) return;
        thing.Transform.LocalScale = Vector3.One;
        Finish(thing);
    }

    private void Finish(GridObject thing)
    {
        var container = thing.GetContainerGridObject();
        if (!GridObjectPlacement.TryDestroyGridObject(container, false)) refused(container);
    }
}
