namespace Orvel.Events;

/// <summary>An event that is a data asset: who raises it and who hears it need not know each other.</summary>
public abstract class ScriptableEvent : DataAsset
{
    public abstract void Invoke();
}

/// <summary>An event asset that brings an argument.</summary>
public abstract class ScriptableEvent<T> : ScriptableEvent
{
    public event Action<T>? Invoked;

    /// <summary>Raises the event with the empty value.</summary>
    public override void Invoke() => Invoke(default!);

    public void Invoke(T arguments) => Invoked?.Invoke(arguments);
}
