namespace Orvel.Platforms.Android.Google.Backup;

/// <summary>The phone's backup of app data, and the store of values that older versions shared with it.</summary>
public static class GoogleBackupInterop
{
    private const string Plugin = "com.orvel.platforms.android.google.backup.OrvelGoogleBackup";

    /// <summary>Says that something changed which the backup keeps.</summary>
    public static void BackupDataChanged() => Plugins.Call(Plugin, "backupDataChanged");

    /// <summary>The text under the key; null, empty or "{}" when there is none.</summary>
    public static string? LoadOrvelTelemetrySharedPreferencesValue(string key) =>
        Plugins.Call<string>(Plugin, "loadOrvelTelemetrySharedPreferencesValue", key);

    public static void RemoveOrvelTelemetrySharedPreferencesKey(string key) =>
        Plugins.Call(Plugin, "removeOrvelTelemetrySharedPreferencesKey", key);

    public static void SaveOrvelTelemetrySharedPreferencesValue(string key, string value) =>
        Plugins.Call(Plugin, "saveOrvelTelemetrySharedPreferencesKey", key, value);
}
