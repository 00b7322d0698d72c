using System.Globalization;

namespace Orvel.Racing.RacePayoff;

internal static class Labels
{
    public static void Write(TextMesh? label, string text)
    {
        ArgumentNullException.ThrowIfNull(label);
        label.Text = text;
    }

    public static void Write(TextMesh? label, int number) => Write(label, number.ToString(CultureInfo.InvariantCulture));
}
