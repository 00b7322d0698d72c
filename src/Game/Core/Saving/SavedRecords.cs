using Orvel.Saving;

namespace Orvel.Racing.Core;

/// <summary>Keeps small records as JSON under the save manager's keys. A damaged one counts as absent.</summary>
internal static class SavedRecords
{
    public static T? Load<T>(string key) where T : class
    {
        if (SaveManager.IsInstanceNull || SaveManager.Instance.Load(key, (string?)null) is not { Length: > 0 } text) return null;
        if (!RecordJson.TryRead(text, out T? record)) Log.Warning($"The saved record \"{key}\" is damaged and counts as absent.");
        return record;
    }

    public static void Save<T>(string key, T record) where T : class
    {
        ArgumentNullException.ThrowIfNull(record);
        if (!SaveManager.IsInstanceNull) SaveManager.Instance.Save(key, RecordJson.Write(record));
    }

    public static void Delete(string key) => SaveManager.Instance.Remove(key);
}
