namespace Orvel.Types;

/// <summary>A queue that keeps only its newest items.</summary>
public sealed class FixedSizedQueue<T>(int size)
{
    private readonly Queue<T> _q = new(size);
    private int _limit = size;

    public int Count => _q.Count;

    /// <summary>How many items are kept; a lower limit drops the oldest at once.</summary>
    public int Limit
    {
        get => _limit;
        set
        {
            _limit = value;
            Trim();
        }
    }

    public void Enqueue(T obj)
    {
        _q.Enqueue(obj);
        Trim();
    }

    public T Dequeue() => _q.Dequeue();

    public bool Contains(T item) => _q.Contains(item);

    private void Trim()
    {
        while (_q.Count > _limit) _q.Dequeue();
    }
}
