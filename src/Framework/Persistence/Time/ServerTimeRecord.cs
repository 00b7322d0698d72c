using System.Globalization;
using Orvel.Saving;

namespace Orvel.Ntp;

/// <summary>What the time server said last, kept among the secure values. Without a save manager nothing is kept.</summary>
internal static class ServerTimeRecord
{
    private static readonly string s_secondsSinceServerResponseKey = typeof(ValidatedTime).FullName + ".SecondsSinceServerResponse";
    private static readonly string s_utcServerTimeKey = typeof(ValidatedTime).FullName + ".UtcServerTime";
    private static readonly PerEngine<SaveManager?> s_known = new(() => null);

    /// <summary>How long the program ran since the last answer, over all its starts.</summary>
    public static int SecondsSinceServerResponse
    {
        get => int.TryParse(Load(s_secondsSinceServerResponseKey), NumberStyles.Any, CultureInfo.InvariantCulture, out var seconds) ? seconds : 0;
        set => Save(s_secondsSinceServerResponseKey, value.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>The last answer; the year 1 before the first.</summary>
    public static DateTime UtcServerTime
    {
        get => DateTime.TryParse(Load(s_utcServerTimeKey), CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time) ? time : DateTime.MinValue;
        set => Save(s_utcServerTimeKey, value.ToString(CultureInfo.InvariantCulture));
    }

    private static string? Load(string key) => FindSaves()?.Load(key, null);

    private static void Save(string key, string value) => FindSaves()?.Save(key, value);

    // A new one knows no secure keys.
    private static SaveManager? FindSaves()
    {
        if (SaveManager.IsInstanceNull) return null;
        var saves = SaveManager.Instance;
        if (s_known.Value == saves) return saves;
        s_known.Value = saves;
        saves.AddEncryptedKey(s_secondsSinceServerResponseKey);
        saves.AddEncryptedKey(s_utcServerTimeKey);
        return saves;
    }
}
