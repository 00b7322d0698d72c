namespace Orvel.Engine;

/// <summary>A call to one of the phone's plugins, as the function that answers it sees it.</summary>
/// <param name="Target">The plugin object that was called; null for calls on the class.</param>
public readonly record struct PluginCall(PluginObject? Target, object?[] Arguments)
{
    /// <summary>An argument by its place; its default when the caller left it out.</summary>
    public T? Get<T>(int index) => index < Arguments.Length ? (T?)Arguments[index] : default;
}
