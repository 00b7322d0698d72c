using System.Collections;
using System.IO;
using System.Linq;
using Orvel.Debugging;
using Orvel.Downloads.FileIO;
using Orvel.Json;

namespace Orvel.Downloads.Manifest;

/// <summary>A manifest of content files by relative path. Enumerating it returns the sorted paths.</summary>
public abstract class Manifest : IEnumerable<string>
{
    /// <summary>The manifest's file in the content folder.</summary>
    public abstract string LocalFileName { get; }

    protected Dictionary<string, ManifestData> ManifestInternal { get; } = [];

    public ManifestData? this[string path] => ManifestInternal.GetValueOrDefault(path);

    public bool Contains(string path) => ManifestInternal.ContainsKey(path);

    /// <summary>Empty for an unknown file.</summary>
    public string GetHash(string path) => this[path]?.Hash ?? "";

    public virtual IEnumerator<string> GetEnumerator() => ManifestInternal.Keys.Order().ToList().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public string ToJson()
    {
        var files = new Hashtable(ManifestInternal.ToDictionary(static entry => entry.Key, static entry => entry.Value.ToHashtable()));
        return OrvelJson.JSONEncode(files, humanReadable: true, sortKeysAlphabetically: true) ?? "";
    }

    /// <summary>Reads the manifest's file. If it is missing or damaged, the manifest stays empty.</summary>
    internal void Load<T>() where T : ManifestData, new()
    {
        var text = "{}";
        if (Files.GetLocalPath(LocalFileName) is { Length: > 0 } path) FileWork.Try(nameof(Manifest), () => text = File.ReadAllText(path));
        foreach (DictionaryEntry entry in text.HashtableFromJson())
            if (entry is { Key: string name, Value: Hashtable fields }) (ManifestInternal[name] = new T()).ParseHashtable(fields);
    }
}

/// <summary>The files that the server has.</summary>
public sealed class ServerManifest : Manifest
{
    public const string FileName = "Manifest.json";

    public override string LocalFileName => FileName;
}

/// <summary>The files that were downloaded.</summary>
public sealed class LocalManifest : Manifest
{
    private const string Tag = nameof(LocalManifest);

    private bool _cacheChanged;

    public override string LocalFileName => "Local.json";

    public new LocalManifestData? this[string path] => base[path] as LocalManifestData;

    /// <summary>Throws for a path that is listed already.</summary>
    public void Add(string path, LocalManifestData data, bool saveImmediate)
    {
        Vudiror.Log(Tag, "Adding " + path);
        ManifestInternal.Add(path, data);
        Changed(saveImmediate);
    }

    public void Add(string path, ManifestData data, bool saveImmediate)
    {
        var own = new LocalManifestData();
        own.Update(data);
        Add(path, own, saveImmediate);
    }

    public void AddFromServerManifest(string path, bool saveImmediate)
    {
        if (ManifestManager.ServerManifest?[path] is { } data) Add(path, data, saveImmediate);
    }

    /// <summary>Adds or replaces a record, and marks its file as existing.</summary>
    public void Update(string path, LocalManifestData? data, bool saveImmediate)
    {
        if (data is null) return;
        ManifestInternal[path] = data;
        data.Exists = true;
        Changed(saveImmediate);
    }

    /// <summary>Writes the file if something has changed.</summary>
    public void Save()
    {
        if (!_cacheChanged) return;
        Vudiror.Log(Tag, "Saving");
        _cacheChanged = !FileWork.Try(
            Tag, () => SafeFile.Write(Files.PersistentAssets.RelativeToAbsolutePath(LocalFileName), System.Text.Encoding.UTF8.GetBytes(ToJson())));
    }

    private void Changed(bool saveImmediate)
    {
        _cacheChanged = true;
        if (saveImmediate) Save();
    }
}
