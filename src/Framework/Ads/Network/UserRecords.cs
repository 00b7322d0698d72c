using System.Text.Json;
using System.Text.Json.Serialization;
using Orvel.Saving;
using Orvel.UserData;

namespace Orvel.OrvelNetwork.Data;

/// <summary>Records that outlive an installation: JSON texts in the user data. Older versions kept them with the saves.</summary>
internal static class UserRecords
{
    // A damaged number may be read as infinite, and must not fail every save after it.
    private static readonly JsonSerializerOptions s_options = new() { NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals };

    /// <summary>Null when there is none, or one that can't be read.</summary>
    public static T? Load<T>(string key) where T : class
    {
        SaveManager.Instance.AddCloudKey(key, false);
        var text = UserDataManager.LoadString(key);
        if (text.Length == 0 && (text = SaveManager.Instance.Load(key, "")).Length > 0)
        {
            UserDataManager.SaveString(key, text);
            SaveManager.Instance.Remove(key);
        }

        try
        {
            return text.Length == 0 ? null : JsonSerializer.Deserialize<T>(text, s_options);
        }
        catch (JsonException failure)
        {
            Log.Warning($"The record \"{key}\" is begun anew: {failure.Message}");
            return null;
        }
    }

    public static void Save<T>(string key, T record) => UserDataManager.SaveString(key, JsonSerializer.Serialize(record, s_options));
}
