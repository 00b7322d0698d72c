namespace Orvel.Events;

/// <summary>An event that is a data asset, so that its sender and its listeners don't need to know each other.</summary>
public abstract class ScriptableEvent : DataAsset
{
    public abstract void Invoke();
}

/// <summary>An event asset with an argument.</summary>
public abstract class ScriptableEvent<T> : ScriptableEvent
{
    public event Action<T>? Invoked;

    /// <summary>Raises the event with the default value as its argument.</summary>
    public override void Invoke() => Invoke(default!);

    public void Invoke(T arguments) => Invoked?.Invoke(arguments);
}
