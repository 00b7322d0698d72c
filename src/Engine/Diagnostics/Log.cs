using System.Threading;

namespace Orvel.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
    Exception,
}

/// <summary>
/// The platform log: everything that the program has to say to its developers, from any thread. <see cref="LogConsole"/> and
/// <see cref="LogFile"/> write it down.
/// </summary>
public static class Log
{
    private static readonly Lock s_gate = new();

    /// <summary>Hears every message, one after the other, with the object that it is about.</summary>
    public static event Action<LogLevel, string, object?>? Written;

    public static void Info(string message, object? about = null) => Write(LogLevel.Info, message, about);

    public static void Warning(string message, object? about = null) => Write(LogLevel.Warning, message, about);

    public static void Error(string message, object? about = null) => Write(LogLevel.Error, message, about);

    public static void Exception(Exception failure, object? about = null) => Write(LogLevel.Exception, failure.ToString(), about);

    private static void Write(LogLevel level, string message, object? about)
    {
        lock (s_gate) Written?.Invoke(level, message, about);
    }
}
