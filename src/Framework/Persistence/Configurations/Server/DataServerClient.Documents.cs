using System.IO;
using Orvel.Json;

namespace Orvel.Configurations;

// The documents by their keys: the one in the app, the copy of the server's last one, and the one that is asked for.
public sealed partial class DataServerClient
{
    private static readonly PerEngine<DataServerClientLocale> s_locale = new(() => new DataServerClientLocale());
    private static readonly PerEngine<DataServerClientCache> s_cache = new(() => new DataServerClientCache(CachePath, Locale));
    private static readonly PerEngine<bool> s_isOffline = new(() => false);

    /// <summary>Asks no server: the documents in the app count as its answers.</summary>
    public static bool IsOffline
    {
        get => s_isOffline.Value;
        set => s_isOffline.Value = value;
    }

    public static DataServerClientLocale Locale => s_locale.Value;

    /// <summary>The player's country as two letters; "XX" while it isn't known.</summary>
    public static string ClientCountryCode => Locale.CountryCode;

    public static string ClientRegionCode => Locale.RegionCode;

    public static DataServerClientCache Cache => s_cache.Value;

    public static string CachePath => Path.Combine(Device.PersistentFolder, nameof(DataServerClient));

    /// <summary>Asks the server for a document, and answers the one to use until then.</summary>
    public static JsonFile GetJsonFileForKey(string key, DataServerRequestCallback? callback) =>
        GetJsonFileForKey(key, GetResourcesFilePath(key), callback);

    /// <inheritdoc cref="GetJsonFileForKey(string, DataServerRequestCallback)"/>
    public static JsonFile GetJsonFileForKey(string key, string? defaultPath, DataServerRequestCallback? callback)
    {
        if (IsOffline) return AnswerOffline(new DataServerRequest(key, callback), defaultPath);
        var copy = Ask(key, callback);
        return copy is null || string.IsNullOrEmpty(defaultPath) ? Read(key, defaultPath) : copy;
    }

    /// <summary>Asks the server for a document, and answers the path of the one to use until then.</summary>
    public static string? GetFilePathForKey(string key, DataServerRequestCallback? callback = null) =>
        GetFilePathForKey(key, GetResourcesFilePath(key), callback);

    /// <inheritdoc cref="GetFilePathForKey(string, DataServerRequestCallback)"/>
    public static string? GetFilePathForKey(string key, string? defaultPath, DataServerRequestCallback? callback = null) =>
        IsOffline || Ask(key, callback) is null || string.IsNullOrEmpty(defaultPath) ? defaultPath : PathOfCopy(key) ?? defaultPath;

    /// <summary>The last document of the server, else the one in the app, else null. Asks nobody.</summary>
    public static JsonFile? CachedJsonFileForKey(string key) =>
        GetVerifiedCopy(key) ?? (GetResourcesFilePath(key) is { } path ? Read(key, path) : null);

    /// <summary>The path of the server's last document, else of the one in the app, else null.</summary>
    public static string? GetLocalFilePath(string key) =>
        GetVerifiedCopy(key) is null ? GetResourcesFilePath(key) : PathOfCopy(key) ?? GetResourcesFilePath(key);

    /// <summary>Where testers find the document as it was read.</summary>
    public static string? GetDebugFilePath(string key) => Path.ChangeExtension(Cache.GetFilePath(key), ".debug.json");

    public static void DeleteFromCache(string key) => Cache.Delete(key);

    /// <summary>Gives up the copy of a document that can't be read, so that the server sends it anew. Answers false when there was none.</summary>
    public static bool Forget(string key)
    {
        if (!Cache.Forget(key)) return false;
        if (!IsInstanceNull && Instance._queue.TryGetValue(key, out var request)) request.Hash = "";
        return true;
    }

    /// <summary>
    /// True when the player is, or was with this document, where the European rules on data hold, and while the country isn't known.
    /// </summary>
    public static bool IsGdprComplianceRequired(string key) =>
        ClientCountryCode == CountryCodes.Unknown || Locale.IsGdprComplianceRequired([.. Cache.GetUsedCountryCodes(key), ClientCountryCode]);

    private static string? GetResourcesFilePath(string key) => string.IsNullOrEmpty(key) ? null : JsonFile.DefaultPathWithKey(key);

    private static string? PathOfCopy(string key) => Cache.GetFilePath(key) is { } path && File.Exists(path) ? path : null;

    // One without values says nothing, so the document in the app holds.
    private static JsonFile? GetVerifiedCopy(string key) =>
        !string.IsNullOrEmpty(key) && Cache.Read(key) is { Length: > 0 } text && VerifyData(text) &&
        JsonFileExtensions.Parse(key, text) is { Values.Count: > 0 } copy ? copy : null;

    /// <summary>Sends a request that tells the server which copy we hold, and answers that copy.</summary>
    private static JsonFile? Ask(string key, DataServerRequestCallback? callback)
    {
        var copy = GetVerifiedCopy(key);
        new DataServerRequest(key, callback) { WriteToDisk = true, Hash = copy?.GetHash() ?? "" }.Send();
        return copy;
    }

    private static JsonFile AnswerOffline(DataServerRequest request, string? path)
    {
        var document = Read(request.Key, path);
        request.SetData(document.ToJson());
        request.RequestComplete();
        return document;
    }

    private static JsonFile Read(string key, string? path)
    {
        var document = new JsonFile { FileKey = key };
        if (!string.IsNullOrEmpty(path)) document.Initialize(path);
        return document;
    }
}
