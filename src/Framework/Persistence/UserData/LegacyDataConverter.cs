using System.Collections;
using Orvel.Debugging;
using Orvel.Extensions;
using Orvel.Json;
using Orvel.Platforms.Android.Google.Backup;
using Orvel.Saving;

namespace Orvel.UserData;

/// <summary>Brings the private id along from where older versions kept it. Of several, the last one found counts.</summary>
public static class LegacyDataConverter
{
    private const string NetworkKey = "OrvelNetwork";
    private const string NetworkIdField = "OrvelID";

    public static void ConvertOldUserIdToNewFormat()
    {
        ConvertEncryptedKey();
        ConvertOrvelNetworkHashtable();
        ConvertSharedPreferences();
    }

    /// <summary>Takes the id out of the secure save file, and answers it, or an empty text.</summary>
    public static string ConvertEncryptedKey()
    {
        var saves = SaveManager.Instance;
        if (!saves.ContainsEncryptedKey(OrvelUserData.IdKey)) return "";
        saves.AddEncryptedKey(OrvelUserData.IdKey);
        var id = saves.Load(OrvelUserData.IdKey, "");
        saves.Remove(OrvelUserData.IdKey);
        return Keep(id, "Loaded Private ID from old source (encrypted save file).");
    }

    /// <summary>Takes the id out of the record of the maker's network, and answers it, or an empty text.</summary>
    public static string ConvertOrvelNetworkHashtable()
    {
        var saved = SaveManager.Instance.Load(NetworkKey, "");
        var text = saved.Length > 0 ? saved : LoadShared(NetworkKey);
        if (OrvelJson.JSONDecode(text) is not Hashtable record || !record.ContainsKey(NetworkIdField)) return "";
        var id = record.GetValue(NetworkIdField, "");
        Keep(id, "Detected Orvel Network persistent data hashtable. Moving the private ID to current saved location as part of an update.");
        record.Remove(NetworkIdField);
        SaveManager.Instance.Save(NetworkKey, record.ToJson()!);
        // The record has moved; only now can its old place go.
        if (saved.Length == 0) GoogleBackupInterop.RemoveOrvelTelemetrySharedPreferencesKey(NetworkKey);
        return id;
    }

    /// <summary>Takes the id out of the values that were shared with the phone's backup, and answers it, or an empty text.</summary>
    public static string ConvertSharedPreferences()
    {
        var id = LoadShared(OrvelUserData.IdKey);
        if (id.Length == 0) return "";
        Keep(
            id,
            "Detected SharedPreferences private ID under the ORVEL_UNIQUE_USER_ID key. Moving the private ID to current saved location as part of " +
            "an update.");
        GoogleBackupInterop.RemoveOrvelTelemetrySharedPreferencesKey(OrvelUserData.IdKey);
        return id;
    }

    private static string LoadShared(string key) =>
        GoogleBackupInterop.LoadOrvelTelemetrySharedPreferencesValue(key) is { } text and not "{}" ? text : "";

    private static string Keep(string id, string message)
    {
        // An empty one would wipe out an id that is there.
        if (id.Length == 0) return id;
        Vudiror.Log("UserData", message);
        UserDataManager.SaveString(OrvelUserData.IdKey, id);
        return id;
    }
}
