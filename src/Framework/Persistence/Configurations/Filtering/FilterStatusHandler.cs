namespace Orvel.Configurations.Filtering;

/// <summary>For code that changed something that filters look at: lets all configurations ask their filters again.</summary>
public static class FilterStatusHandler
{
    private static readonly PerEngine<Action?> s_callbacks = new(() => null);

    public static void RegisterCallback(Action? callback)
    {
        DeregisterCallback(callback);
        s_callbacks.Value += callback;
    }

    public static void DeregisterCallback(Action? callback) => s_callbacks.Value -= callback;

    public static void UpdateFilterStatuses() => Guard.Raise(s_callbacks.Value);
}
