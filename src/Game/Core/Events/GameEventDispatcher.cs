namespace Orvel.Racing.Core;

/// <summary>
/// Delivers an event at once to the handlers of exactly the type that it is dispatched as. Handlers outlive scenes: who adds one removes it.
/// </summary>
public static class GameEventDispatcher
{
    private static readonly PerEngine<Dictionary<Type, GameEventListener>> m_EventListeners = new(() => []);

    public static void AddEventHandler<T>(Action<T>? handler) where T : IGameEvent => ListenerOf<T>().EventTriggered += handler;

    public static void RemoveEventHandler<T>(Action<T>? handler) where T : IGameEvent => ListenerOf<T>().EventTriggered -= handler;

    /// <summary>Calls the handlers, then cleans the event up: one that is kept is empty afterwards.</summary>
    public static void DispatchEvent<T>(T gameEvent) where T : IGameEvent
    {
        ListenerOf<T>().TriggerEvent(gameEvent);
        gameEvent.CleanUp();
    }

    private static GameEventListener<T> ListenerOf<T>() where T : IGameEvent
    {
        var listeners = m_EventListeners.Value;
        if (!listeners.TryGetValue(typeof(T), out var listener)) listeners.Add(typeof(T), listener = new GameEventListener<T>());
        return (GameEventListener<T>)listener;
    }
}
