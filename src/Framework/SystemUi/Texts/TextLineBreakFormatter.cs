using System.Globalization;
using Orvel.Engine.UI;

namespace Orvel.SystemUi;

/// <summary>Breaks texts without spaces so that no line begins with a closing mark: the character before it comes down too.</summary>
public static class TextLineBreakFormatter
{
    private static readonly string s_avoidAtStartOfLine = "，,。！？：;」』］｝＞》〉－⋯）（、";

    public static void FormatText(Label? text)
    {
        if (!text.Exists())
        {
            Log.Warning("Cannot find text to reformat.");
            return;
        }

        Canvas.ForceUpdate();
        // Each pass puts a break where there was none, so the passes end with the text's length at the latest.
        while (!GenerateText(text.Lines, text.Text, text))
        {
        }
    }

    /// <summary>Mends the first line that can be mended, since all after it flow anew. True when there is none.</summary>
    public static bool GenerateText(IReadOnlyList<TextLine> lines, string value, Label text)
    {
        for (var i = 1; i < lines.Count; i++)
        {
            var start = lines[i].FirstCharacter;
            if (start <= 0 || start >= value.Length || !s_avoidAtStartOfLine.Contains(value[start])) continue;
            var at = FindNextMostValidIndex(start - 1, value);
            if (char.IsLowSurrogate(value[at])) at--;
            // Nothing is gained by emptying the line above, or by going back behind a break that was written.
            if (at <= lines[i - 1].FirstCharacter || value[at] == '\n' || value[at - 1] == '\n' || s_avoidAtStartOfLine.Contains(value[at])) continue;
            text.Text = value.Insert(at, "\n");
            return false;
        }

        return true;
    }

    /// <summary>The last place, up to the given one, whose character may begin a line; the given one when there is none.</summary>
    public static int FindNextMostValidIndex(int index, string value) =>
        index >= 0 && value.AsSpan(0, index + 1).LastIndexOfAnyExcept(s_avoidAtStartOfLine) is >= 0 and var found ? found : index;

    /// <summary>Writes to the log how a label has set its text.</summary>
    public static void PrintTextGenerator(Label text) => Log.Info(string.Create(
        CultureInfo.InvariantCulture,
        $"Characters: {text.Text.Length}\nFont size: {text.ShownFontSize}\nExtents: {text.TextSize}\nLine count: " +
        $"{text.Lines.Count}\nLines:\n{string.Join('\n', text.Lines)}"));

    public static void PrintTextGenerationSettings(FontData settings) => Log.Info(settings.ToString().Replace(", ", "\n", StringComparison.Ordinal));
}
