namespace Orvel.Engine;

/// <summary>
/// A list of behaviours by rank, then order of enabling. It may change while it is walked: removed ones are skipped, added ones wait.
/// </summary>
internal sealed class OrderedCalls
{
    private readonly SortedList<int, List<Behaviour?>> _ranks = [];
    private readonly Dictionary<Behaviour, (int Rank, int Index)> _places = [];
    private int _walks;
    private bool _holes;

    public int Count => _places.Count;

    public void Add(Behaviour behaviour, int rank)
    {
        if (!_ranks.TryGetValue(rank, out var list)) _ranks.Add(rank, list = []);
        _places[behaviour] = (rank, list.Count);
        list.Add(behaviour);
    }

    public void Remove(Behaviour behaviour)
    {
        if (!_places.Remove(behaviour, out var place)) return;
        _ranks[place.Rank][place.Index] = null;
        _holes = true;
    }

    public void Each(Action<Behaviour> call)
    {
        Tidy();
        _walks++;
        var last = _ranks.Count;
        for (var rank = 0; rank < _ranks.Count; rank++)
        {
            var list = _ranks.GetValueAtIndex(rank);
            var count = list.Count;
            for (var i = 0; i < count; i++)
                if (list[i] is { } behaviour) Guard.Call(behaviour, call);
        }

        _walks--;
    }

    /// <summary>Calls each once and takes it out.</summary>
    public void Drain(Action<Behaviour> call)
    {
        Tidy();
        _walks++;
        for (var rank = 0; rank < _ranks.Count; rank++)
        {
            var list = _ranks.GetValueAtIndex(rank);
            for (var i = 0; i < list.Count; i++)
            {
                if (list[i] is not { } behaviour) continue;
                Remove(behaviour);
                call(behaviour);
            }
        }

        _walks--;
        Tidy();
    }

    private void Tidy()
    {
        if (!_holes || _walks > 0) return;
        _holes = false;
        foreach (var (rank, list) in _ranks)
        {
            var kept = 0;
            for (var i = 0; i < list.Count; i++)
            {
                if (list[i] is not { } behaviour) continue;
                list[kept] = behaviour;
                _places[behaviour] = (rank, kept++);
            }

            list.RemoveRange(kept, list.Count - kept);
        }
    }
}
