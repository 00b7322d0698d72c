namespace Orvel.Engine;

/// <summary>Leads from the objects of a copied tree to their copies while the copy is wired.</summary>
public sealed class CloneMap
{
    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);

    internal void Add(object source, object copy) => _copies[source] = copy;

    /// <summary>The copy of an object inside the tree, or the object itself when it lies outside.</summary>
    public T Map<T>(T thing) where T : class? => thing is not null && _copies.TryGetValue(thing, out var copy) ? (T)copy : thing;
}
