using System.Text.Json;
using Orvel.Saving;

namespace Orvel.Racing.Races;

/// <summary>Keeps records as JSON texts among the saved values.</summary>
internal static class SavedRecords
{
    public static void Save<T>(string key, T record) where T : class
    {
        ArgumentNullException.ThrowIfNull(record);
        SaveManager.Instance.Save(key, JsonSerializer.Serialize(record));
    }

    /// <summary>A damaged text counts as no record.</summary>
    public static T? Load<T>(string key) where T : class
    {
        if (SaveManager.Instance.Load(key, (string?)null) is not { Length: > 0 } text) return null;
        try
        {
            return JsonSerializer.Deserialize<T>(text);
        }
        catch (JsonException)
        {
            Log.Warning($"The saved record \"{key}\" is damaged and is left aside.");
            return null;
        }
    }

    public static void Delete(string key) => SaveManager.Instance.Remove(key);
}
