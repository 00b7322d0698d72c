using System.Collections;
using System.Net;
using Orvel.Configurations;
using Orvel.Json;

namespace Orvel.Localization.Configurations;

/// <summary>Texts that the maker changed after the app was built, by locale.</summary>
public sealed partial class OverridesConfiguration : FilterableConfiguration
{
    private Dictionary<string, Dictionary<string, string>>? _content;

    protected override string Key => "LocalizationOverrides";

    /// <summary>The texts of a locale, or null when there are none.</summary>
    public Dictionary<string, string>? Get(string localeID)
    {
        ArgumentNullException.ThrowIfNull(localeID);
        if (_content is null || !_content.TryGetValue(localeID, out var texts)) return null;
        var decoded = new Dictionary<string, string>(texts.Count);
        foreach (var (key, text) in texts) decoded.Add(key, WebUtility.HtmlDecode(text));
        return decoded;
    }

    protected override void LoadFromJsonFile(JsonFile document)
    {
        _content = [];
        foreach (DictionaryEntry locale in document.Values)
            if (locale.Value is Hashtable) _content.Add((string)locale.Key, LocalizationConfiguration.ReadTexts(locale.Value));
    }
}
