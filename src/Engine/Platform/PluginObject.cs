namespace Orvel.Engine;

/// <summary>An object of a plugin class. Its calls go through the same table as those on the class.</summary>
public sealed class PluginObject(string plugin, params object?[] arguments)
{
    public string Plugin { get; } = plugin;

    /// <summary>What it was made with.</summary>
    public IReadOnlyList<object?> Arguments { get; } = arguments;

    /// <summary>What the functions that answer for this object remember about it.</summary>
    public Dictionary<string, object?> State { get; } = [];

    public void Call(string method, params object?[] arguments) => Plugins.Answer<object>(Plugin, method, new PluginCall(this, arguments));

    public T? Call<T>(string method, params object?[] arguments) => Plugins.Answer<T>(Plugin, method, new PluginCall(this, arguments));
}
