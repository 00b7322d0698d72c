using System.Collections;
using Orvel.Json;
using Orvel.Saving;

namespace Orvel.Configurations;

/// <summary>Values from the configuration server that override saved ones.</summary>
public sealed partial class SaveDataOverridesConfiguration : FilterableConfiguration
{
    private const string OverridesKey = "SaveManagerOverrides";

    /// <summary>The overriding values by save key. Values that a later document omits are kept.</summary>
    public Dictionary<string, object?> Overrides { get; } = [];

    protected override string Key => nameof(SaveManager);

    protected override void LoadFromJsonFile(JsonFile document)
    {
        if (document.GetObjectValue(OverridesKey) is not Hashtable table) return;
        foreach (DictionaryEntry entry in table)
            if (entry.Key is string { Length: > 0 } key) Overrides[key] = entry.Value;
    }
}

/// <summary>Applies the values of <see cref="SaveDataOverridesConfiguration"/> to a <see cref="SaveManager"/>.</summary>
public sealed class SaveDataOverrides
{
    private readonly SaveManager _manager;
    private readonly SaveDataOverridesConfiguration _configuration;

    public SaveDataOverrides(SaveManager manager)
    {
        ArgumentNullException.ThrowIfNull(manager);
        _manager = manager;
        _configuration = DynamicConfiguration.Create<SaveDataOverridesConfiguration>();
        _configuration.Load();
    }

    public static void Apply(SaveManager manager, SaveDataOverridesConfiguration configuration)
    {
        ArgumentNullException.ThrowIfNull(manager);
        ArgumentNullException.ThrowIfNull(configuration);
        foreach (var (key, value) in configuration.Overrides) manager.Overrides[key] = value;
    }

    public void Apply() => Apply(_manager, _configuration);
}
