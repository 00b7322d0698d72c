using System.Collections;

namespace Orvel.Engine;

/// <summary>Shows a list without letting it be changed. A walk over it allocates nothing and goes on when the list changes.</summary>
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

    public struct Enumerator(List<T> items) : IEnumerator<T>
    {
        private int _at = -1;

        public readonly T Current => items[_at];

        readonly object? IEnumerator.Current => Current;

        public bool MoveNext() => ++_at < items.Count;

        public void Reset() => _at = -1;

        public readonly void Dispose()
        {
        }
    }
}
