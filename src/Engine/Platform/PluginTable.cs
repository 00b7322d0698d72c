namespace Orvel.Engine;

/// <summary>
/// Answers calls to the phone's plugins, which no desktop has: one function for each class and method. A later function replaces the one before.
/// </summary>
public sealed class PluginTable
{
    private readonly Dictionary<(string Plugin, string Method), Func<PluginCall, object?>> _functions = [];
    private readonly HashSet<(string Plugin, string Method)> _missed = [];

    internal PluginTable(EngineOptions options) => DesktopPlugins.Register(this, options);

    /// <summary>Says what answers a method of a plugin class. A function answers fields and objects' methods as well.</summary>
    public void Register(string plugin, string method, Func<PluginCall, object?> function) => _functions[(plugin, method)] = function;

    /// <summary>Calls a method of a plugin class for its effect.</summary>
    public void Call(string plugin, string method, params object?[] arguments) => Answer<object>(plugin, method, new PluginCall(null, arguments));

    /// <summary>Calls a method of a plugin class; one that nobody answers gives the default, and is logged once.</summary>
    public T? Call<T>(string plugin, string method, params object?[] arguments) => Answer<T>(plugin, method, new PluginCall(null, arguments));

    /// <summary>
    /// Calls a method of the active scene object with that name, in the next frame. Plugins that were given two names report
    /// back in this way; for any thread.
    /// </summary>
    public void Report(string sceneObject, string method, string message) =>
        GameEngine.Current.MainThread.Post(() => PluginReport.Deliver(sceneObject, method, message));

    internal T? Answer<T>(string plugin, string method, PluginCall call)
    {
        if (!_functions.TryGetValue((plugin, method), out var function))
        {
            if (_missed.Add((plugin, method))) Log.Warning($"Nothing answers the plugin call {plugin}.{method}; see Plugins.Register.");
            return default;
        }

        return function(call) switch
        {
            null => default,
            T answer => answer,
            var other =>
                throw new InvalidCastException(
                    $"{plugin}.{method} is answered with a {other.GetType().Name}, but the caller expects a {typeof(T).Name}."),
        };
    }
}
