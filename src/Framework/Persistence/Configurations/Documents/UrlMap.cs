using System.Collections;

namespace Orvel.Configurations;

/// <summary>Addresses by key, with one for all keys that have none. Derived types say which key counts.</summary>
public abstract class UrlMap
{
    public const string DefaultKey = "DEFAULT";

    protected UrlMap()
    {
    }

    protected UrlMap(Hashtable? table) => Load(table);

    public Dictionary<string, string> Map { get; } = [];

    /// <summary>The address for the present key; empty when there is none.</summary>
    public string Url => GetValue(GetKey()) ?? GetValue(DefaultKey) ?? "";

    public string? GetValue(string key) => Map.GetValueOrDefault(key);

    /// <summary>Takes the addresses from a document's table in place of those before.</summary>
    public void Load(Hashtable? table)
    {
        Map.Clear();
        if (table is null) return;
        foreach (DictionaryEntry entry in table)
            if (entry is { Key: string { Length: > 0 } key, Value: string { Length: > 0 } url }) Map.Add(key, url);
    }

    protected abstract string GetKey();
}
