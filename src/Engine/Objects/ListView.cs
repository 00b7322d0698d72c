using System.Collections;

namespace Orvel.Engine;

/// <summary>
/// Shows a list without letting it be changed. A walk over it allocates nothing, and the thing that it stands at may be taken out meanwhile.
/// </summary>
public readonly struct ListView<T>(List<T> items) : IReadOnlyList<T>
{
    public int Count => items.Count;

    public T this[int index] => items[index];

    public bool Contains(T item) => items.Contains(item);

    public int IndexOf(T item) => items.IndexOf(item);

    public T[] ToArray() => [.. items];

    public Enumerator GetEnumerator() => new(items);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Visits as many things as there were at the start; what is added meanwhile makes the walk no longer.</summary>
    public struct Enumerator(List<T> items) : IEnumerator<T>
    {
        private int _left = items.Count;
        private int _at = -1;
        private T? _current;

        public readonly T Current => _current!;

        readonly object? IEnumerator.Current => Current;

        public bool MoveNext()
        {
            if (!LastWasTakenOut()) _at++;
            if (_left-- <= 0 || _at >= items.Count) return false;
            _current = items[_at];
            return true;
        }

        public void Reset()
        {
            _left = items.Count;
            _at = -1;
        }

        public readonly void Dispose()
        {
        }

        // The next one has then moved into its place.
        private readonly bool LastWasTakenOut() => !typeof(T).IsValueType && _at >= 0 &&
            (_at >= items.Count || !ReferenceEquals(items[_at], _current)) && !items.Contains(_current!);
    }
}
