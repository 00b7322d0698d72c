namespace Orvel.Patterns.Pooling.Generic;

/// <summary>Keeps instances that are not in use, to give them out again; the one released last comes first.</summary>
/// <remarks>Without a factory it gives out only what was released to it, and null when that is used up.</remarks>
public class Pool<T>(Func<T>? factoryFunction, Action<T>? actionOnCreate = null, Action<T>? actionOnGet = null, Action<T>? actionOnRelease = null)
    where T : class
{
    private readonly Stack<T> _instances = new();

    /// <summary>Called with each new instance.</summary>
    public event Action<T>? ActionOnCreate = actionOnCreate;

    /// <summary>Called with each instance that is given out.</summary>
    public event Action<T>? ActionOnGet = actionOnGet;

    /// <summary>Called with each instance that comes back.</summary>
    public event Action<T>? ActionOnRelease = actionOnRelease;

    /// <summary>How many instances were ever made.</summary>
    public int CountAll { get; private set; }

    public int CountInactive => _instances.Count;

    public int CountActive => CountAll - CountInactive;

    /// <summary>Makes one more instance and keeps it.</summary>
    public void Create()
    {
        var instance = factoryFunction?.Invoke()!;
        _instances.Push(instance);
        CountAll++;
        ActionOnCreate?.Invoke(instance);
    }

    public T Get()
    {
        if (_instances.Count == 0) Create();
        var instance = _instances.Pop();
        ActionOnGet?.Invoke(instance);
        return instance;
    }

    public T[] Get(int count)
    {
        var instances = new List<T>(count);
        for (var i = 0; i < count; i++)
            if (Get() is { } instance) instances.Add(instance);
        return [.. instances];
    }

    /// <summary>Takes an instance back. Only the mistake of releasing one twice in a row is noticed.</summary>
    public void Release(T? instance)
    {
        if (instance is null) return;
        if (_instances.TryPeek(out var last) && ReferenceEquals(last, instance))
            throw new InvalidOperationException("Attempted to release an object that is already released to Pool.");
        ActionOnRelease?.Invoke(instance);
        _instances.Push(instance);
    }

    public void Release(IEnumerable<T> instances)
    {
        foreach (var instance in instances) Release(instance);
    }

    /// <summary>Makes instances until at least that many are kept.</summary>
    public void Fill(int count) => Release(Get(count));

    /// <summary>Forgets the kept instances.</summary>
    public void Clear() => _instances.Clear();
}
