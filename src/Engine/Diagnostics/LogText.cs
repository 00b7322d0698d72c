using System.Globalization;
using System.Text;

namespace Orvel.Engine;

/// <summary>
/// Turns a message into lines. Only a new message starts at the left edge, and controls are written out, so that no text from outside can
/// pass for a message of its own or steer a terminal.
/// </summary>
internal static class LogText
{
    private const string NextLine = "\n    ";
    private const int MostLetters = 20_000;

    public static string Format(LogLevel level, string message, object? about)
    {
        var text = new StringBuilder();
        text.Append(CultureInfo.InvariantCulture, $"{DateTime.UtcNow:yyyy-MM-dd HH:mm:ss.fff} {NameOf(level)} ");
        if (NameOf(about) is { } name) AppendSafe(text.Append('['), name).Append("] ");
        AppendSafe(text, message.Length <= MostLetters ? message : message.AsSpan(0, MostLetters));
        if (message.Length > MostLetters) text.Append(CultureInfo.InvariantCulture, $"... ({message.Length} letters)");
        return text.Append('\n').ToString();
    }

    private static string NameOf(LogLevel level) => level switch
    {
        LogLevel.Info => "info",
        LogLevel.Warning => "warning",
        _ => "ERROR",
    };

    private static string? NameOf(object? about) => about switch
    {
        null => null,
        EngineObject thing => thing.ToString(),
        Delegate call => call.Method.DeclaringType?.FullName,
        _ => about.GetType().Name,
    };

    private static StringBuilder AppendSafe(StringBuilder text, ReadOnlySpan<char> message)
    {
        foreach (var letter in message.TrimEnd())
        {
            if (letter == '\n') text.Append(NextLine);
            else if (letter is '\r' or '\t') text.Append(letter == '\t' ? "\t" : "");
            else if (char.IsControl(letter) || letter is '\u2028' or '\u2029') text.Append(CultureInfo.InvariantCulture, $"\\u{(int)letter:X4}");
            else text.Append(letter);
        }

        return text;
    }
}
