namespace Orvel.Engine;

/// <summary>Writes the log to the console while it lives: problems to the error output, the rest to the normal one.</summary>
public sealed class LogConsole : IDisposable
{
    public LogConsole() => Log.Written += Write;

    public void Dispose() => Log.Written -= Write;

    private static void Write(LogLevel level, string message, object? about) =>
        (level >= LogLevel.Warning ? Console.Error : Console.Out).Write(LogText.Format(level, message, about));
}
