namespace Orvel.Analytics;

/// <summary>Where every part of the program reports what happens. The open screens stand in it as a stack of contexts.</summary>
public static class OrvelTelemetry
{
    private static readonly PerEngine<Stack<TelemetryContext>> s_contextStack = new(() => []);
    private static readonly PerEngine<HashSet<IEventHandler>> s_eventHandlers = new(() => []);
    private static readonly PerEngine<HashSet<ITimedEventHandler>> s_timedEventHandlers = new(() => []);

    public static void AddEventHandler(IEventHandler handler)
    {
        ArgumentNullException.ThrowIfNull(handler);
        s_eventHandlers.Value.Add(handler);
    }

    public static void AddTimedEventHandler(ITimedEventHandler handler)
    {
        ArgumentNullException.ThrowIfNull(handler);
        s_timedEventHandlers.Value.Add(handler);
    }

    public static void StartContext(TelemetryContext context) => s_contextStack.Value.Push(context);

    /// <summary>Ends the context that began last, if there is one.</summary>
    public static void EndContext() => s_contextStack.Value.TryPop(out _);

    /// <summary>The context that began last; null, with an error in the log, when none is open.</summary>
    public static TelemetryContext? GetCurrentContext()
    {
        if (s_contextStack.Value.TryPeek(out var context)) return context;
        Log.Error("There is no context on the stack");
        return null;
    }

    /// <summary>The names of the open contexts, the oldest first, each with a point behind it.</summary>
    public static string GetFullContext()
    {
        var names = "";
        foreach (var context in s_contextStack.Value) names = $"{context.ContextName}.{names}";
        return names;
    }

    public static void LogEvent(string eventName, Dictionary<string, string?>? parameters = null, bool ignoreWhitelist = false)
    {
        foreach (var handler in s_eventHandlers.Value) handler.OnEventLogged(eventName, parameters, true);
    }

    public static void StartTimedEvent(string eventName, Dictionary<string, string?>? parameters = null, bool ignoreWhitelist = false)
    {
        foreach (var handler in s_timedEventHandlers.Value) handler.OnTimedEventStarted(eventName, parameters, true);
    }

    public static void EndTimedEvent(string eventName, Dictionary<string, string?>? parameters = null, bool ignoreWhitelist = false)
    {
        foreach (var handler in s_timedEventHandlers.Value) handler.OnTimedEventEnded(eventName, parameters, true);
    }
}
