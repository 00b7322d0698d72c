namespace Orvel.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
    Exception,
}

/// <summary>The platform log: everything that the program has to say to its developers.</summary>
public static class Log
{
    /// <summary>Hears every line, with the object that it is about; set by the host and by tests.</summary>
    public static event Action<LogLevel, string, object?>? Written;

    public static void Info(string message, object? about = null) => Write(LogLevel.Info, message, about);

    public static void Warning(string message, object? about = null) => Write(LogLevel.Warning, message, about);

    public static void Error(string message, object? about = null) => Write(LogLevel.Error, message, about);

    public static void Exception(Exception failure, object? about = null) => Write(LogLevel.Exception, failure.ToString(), about);

    private static void Write(LogLevel level, string message, object? about) => Written?.Invoke(level, message, about);
}
