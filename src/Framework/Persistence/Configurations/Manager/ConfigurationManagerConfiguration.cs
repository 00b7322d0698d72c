using System.Diagnostics.CodeAnalysis;
using Orvel.Extensions;
using Orvel.Json;

namespace Orvel.Configurations;

/// <summary>The document of values that need no class of their own.</summary>
public sealed partial class ConfigurationManagerConfiguration : FilterableConfiguration
{
    protected override string Key => "Configurations";

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public T? GetValue<T>(string key, T? defaultValue) =>
        Configuration is { } document ? document.Values.GetValue(key, defaultValue) : defaultValue;

    /// <summary>The document's text, or null without a document.</summary>
    public string? ToJsonString() => Configuration?.ToJson();

    /// <summary>Gives the document other values, without a word to anybody; nothing happens without a document.</summary>
    public void FromJsonString(string? json) => Configuration?.ParseFromString(json);

    // Values are looked up in the document itself.
    protected override void LoadFromJsonFile(JsonFile document)
    {
    }
}
