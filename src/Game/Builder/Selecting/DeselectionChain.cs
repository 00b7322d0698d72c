namespace Orvel.Racing.Builder;

/// <summary>The behaviours that have a say when a piece is let go, in the order of their priorities. They may join and leave while it runs.</summary>
public sealed class DeselectionChain
{
    private readonly List<IGridObjectTouchBehaviour> m_DeselectedTouchBehaviours = [];

    public void Add(IGridObjectTouchBehaviour behaviour)
    {
        if (m_DeselectedTouchBehaviours.Contains(behaviour)) return;
        var place = behaviour.Priority == eGridObjectTouchPriority.NONE
            ? -1
            : m_DeselectedTouchBehaviours.FindIndex(other => other.Priority >= behaviour.Priority);
        if (place < 0) m_DeselectedTouchBehaviours.Add(behaviour);
        else if (m_DeselectedTouchBehaviours[place].Priority != behaviour.Priority) m_DeselectedTouchBehaviours.Insert(place, behaviour);
        else Log.Error($"[GridObjectManagerContext] Error! {behaviour} has the same priority as {m_DeselectedTouchBehaviours[place]}");
    }

    public void Remove(IGridObjectTouchBehaviour behaviour) => m_DeselectedTouchBehaviours.Remove(behaviour);

    public void Clear() => m_DeselectedTouchBehaviours.Clear();

    /// <summary>Asks every one of them; true when any has taken the piece over.</summary>
    /// <param name="intercepting">Who has done so before them.</param>
    public bool ProcessDeselectedTouchBehaviour(GridObject gridObject, IGridObjectTouchBehaviour? intercepting = null)
    {
        foreach (var behaviour in m_DeselectedTouchBehaviours.ToArray())
            if (m_DeselectedTouchBehaviours.Contains(behaviour) && behaviour.OnGridObjectDeselected(gridObject, intercepting))
                intercepting ??= behaviour;
        return intercepting is not null;
    }

    public void PostProcess(GridObject gridObject)
    {
        foreach (var behaviour in m_DeselectedTouchBehaviours.ToArray())
            if (m_DeselectedTouchBehaviours.Contains(behaviour)) behaviour.OnPostProcessGridObjectDeselected(gridObject);
    }
}
