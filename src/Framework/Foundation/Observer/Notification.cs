namespace Orvel.Patterns.Observer;

/// <summary>The usual argument of a subject that reports a named happening.</summary>
public readonly struct Notification(string key, params object?[] parameters)
{
    public readonly string Key = key;
    public readonly object?[] Args = parameters;
}
