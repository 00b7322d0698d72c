namespace Orvel.Engine;

/// <summary>A line of a script can't be done or doesn't hold; the message says why.</summary>
public sealed class ScriptException(string message) : Exception(message);
