namespace Orvel.Patterns.GameEvents;

/// <summary>What a handler does at a game event.</summary>
public delegate void OnEvent(object sender, object?[] args);

/// <summary>Offers operations by the name of the event that they answer.</summary>
public interface IGameEventHandler
{
    /// <summary>The operation that is called like the event, or null; usually a switch over names.</summary>
    OnEvent? GetOperation(string eventName);
}

/// <summary>Calls, for a named event, the operation of that name of every registered handler.</summary>
public static class GameEvents
{
    private static readonly PerEngine<Dictionary<GameEvent, OnEvent?>> s_handlersByGameEvent = new(() => []);

    /// <summary>Binds the handler's operation; one that is registered twice is called twice.</summary>
    public static void Register(GameEvent gameEvent, object? handler)
    {
        if (handler is null || FindOperation(gameEvent, handler) is not { } operation) return;
        var handlers = s_handlersByGameEvent.Value;
        handlers[gameEvent] = handlers.GetValueOrDefault(gameEvent) + operation;
    }

    public static void Unregister(GameEvent gameEvent, object? handler)
    {
        var handlers = s_handlersByGameEvent.Value;
        if (handler is null || !handlers.TryGetValue(gameEvent, out var registered)) return;
        if (FindOperation(gameEvent, handler) is { } operation) handlers[gameEvent] = registered - operation;
    }

    /// <summary>Calls the operations in the order of registration.</summary>
    public static void Fire(GameEvent gameEvent, object sender, params object?[] args) =>
        s_handlersByGameEvent.Value.GetValueOrDefault(gameEvent)?.Invoke(sender, args);

    private static OnEvent? FindOperation(GameEvent gameEvent, object handler)
    {
        var operation = (handler as IGameEventHandler)?.GetOperation(gameEvent.Value);
        if (operation is null) Log.Warning($"Object {handler} doesn't handle the game event {gameEvent}", handler);
        return operation;
    }
}
