using System.Collections;
using System.Linq;
using Orvel.Configurations;
using Orvel.Json;

namespace Orvel.Downloads.Dlc;

/// <summary>A configuration with a flat table of texts. Enumerating it returns the sorted keys.</summary>
public abstract class BaseConfiguration : FilterableConfiguration, IEnumerable<string>
{
    protected Dictionary<string, string> ConfigurationContent { get; } = [];

    /// <summary>Empty for an unknown key.</summary>
    public string this[string path] => ConfigurationContent.GetValueOrDefault(path, "");

    public bool ContainsKey(string key) => ConfigurationContent.ContainsKey(key);

    public virtual IEnumerator<string> GetEnumerator() => ConfigurationContent.Keys.Order().ToList().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

/// <summary>A table of the texts at the top level of its document.</summary>
public sealed class PathsConfiguration : BaseConfiguration
{
    public const string DataServerClientKey = "DLCPaths";

    protected override string Key => DataServerClientKey;

    protected override void LoadFromJsonFile(JsonFile document)
    {
        ConfigurationContent.Clear();
        foreach (var key in document.GetAllKeys())
            if (document.GetObjectValue(key) is string { Length: > 0 } value) ConfigurationContent.Add(key, value);
    }
}

/// <summary>A table of the texts in the nested objects of its document. The keys are paths such as "packs.cars.bundle".</summary>
public sealed class StructureConfiguration : BaseConfiguration
{
    public const string DataServerClientKey = "DLCStructure";
    public const string Separator = ".";

    protected override string Key => DataServerClientKey;

    protected override void LoadFromJsonFile(JsonFile document)
    {
        ConfigurationContent.Clear();
        foreach (var key in document.GetAllKeys())
            if (document.GetObjectValue(key) is Hashtable table) Flatten(key, table);
    }

    private void Flatten(string prefix, Hashtable table)
    {
        foreach (DictionaryEntry entry in table)
        {
            var name = prefix + Separator + entry.Key;
            if (entry.Value is Hashtable inner) Flatten(name, inner);
            else if (entry.Value is string text) ConfigurationContent.Add(name, text);
        }
    }
}
