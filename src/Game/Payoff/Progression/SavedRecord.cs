using System.Text.Json;
using Orvel.Saving;

namespace Orvel.Racing.Payoff;

/// <summary>Keeps small records as JSON under the save manager's keys. A damaged one counts as absent.</summary>
internal static class SavedRecord
{
    public static T? Load<T>(string key) where T : class
    {
        if (SaveManager.IsInstanceNull || SaveManager.Instance.Load(key, (string?)null) is not { Length: > 0 } text) return null;
        try
        {
            return JsonSerializer.Deserialize<T>(text);
        }
        catch (JsonException fault)
        {
            Log.Warning($"The saved record \"{key}\" is damaged and counts as absent: {fault.Message}");
            return null;
        }
    }

    public static void Save<T>(string key, T record)
    {
        if (!SaveManager.IsInstanceNull) SaveManager.Instance.Save(key, JsonSerializer.Serialize(record));
    }
}
