using Orvel.Saving;

namespace Orvel.Racing.Core;

/// <summary>
/// Keeps small records as JSON under the save manager's keys. One that can't be read counts as absent, and its text is kept under a second key.
/// </summary>
internal static class SavedRecords
{
    public static T? Load<T>(string key) where T : class
    {
        if (SaveManager.IsInstanceNull || SaveManager.Instance.Load(key, (string?)null) is not { Length: > 0 } text) return null;
        if (!RecordJson.TryRead(text, out T? record)) SetAside(key, text);
        return record;
    }

    public static void Save<T>(string key, T record) where T : class
    {
        ArgumentNullException.ThrowIfNull(record);
        if (!SaveManager.IsInstanceNull) SaveManager.Instance.Save(key, RecordJson.Write(record));
    }

    /// <summary>With its unreadable texts.</summary>
    public static void Delete(string key)
    {
        SaveManager.Instance.Remove(key);
        for (var number = 1; SaveManager.Instance.ContainsKey(AsideOf(key, number)); number++) SaveManager.Instance.Remove(AsideOf(key, number));
    }

    // The next save puts a new beginning in its place, and the one after that also in the backup.
    private static void SetAside(string key, string text)
    {
        var number = 1;
        while (SaveManager.Instance.Load(AsideOf(key, number), text) != text) number++;
        SaveManager.Instance.Save(AsideOf(key, number), text);
        Log.Warning($"The saved record \"{key}\" can't be read and counts as absent. It is kept as \"{AsideOf(key, number)}\".");
    }

    // Not behind the key: what begins with some of them is also kept with the maker.
    private static string AsideOf(string key, int number) => $"Damaged{number}.{key}";
}
