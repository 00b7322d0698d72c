namespace Orvel.Events;

/// <summary>Responds to an event asset while the component is enabled.</summary>
public abstract partial class ScriptableEventHandler<T> : Behaviour
{
    /// <summary>Called with the event's argument.</summary>
    [Copied] public Action<T>? Response;

    [Copied] private ScriptableEvent<T>? _event;

    public ScriptableEvent<T>? Event
    {
        get => _event;
        set
        {
            if (IsActiveAndEnabled) Unsubscribe();
            _event = value;
            if (IsActiveAndEnabled) Subscribe();
        }
    }

    protected override void OnEnable() => Subscribe();

    protected override void OnDisable() => Unsubscribe();

    private void Subscribe()
    {
        if (_event.Exists()) _event.Invoked += OnEventInvoked;
    }

    private void Unsubscribe()
    {
        if (_event.Exists()) _event.Invoked -= OnEventInvoked;
    }

    private void OnEventInvoked(T arguments) => Response?.Invoke(arguments);
}

/// <summary>Raises an event asset; buttons and animations are bound to it.</summary>
public abstract partial class ScriptableEventInvoker<T> : Behaviour
{
    [Copied] public ScriptableEvent<T>? Event;

    public void Invoke(T arguments)
    {
        if (Event.Exists()) Event.Invoke(arguments);
    }
}
