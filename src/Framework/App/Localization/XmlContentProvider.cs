using Orvel.Localization.Locales;

namespace Orvel.Localization;

/// <summary>Finds the XML tables of a language.</summary>
public static class XmlContentProvider
{
    /// <summary>The folder of a language's tables, such as "EN_US".</summary>
    public static string GetOrvelLocaleID(Locale locale) => locale.ID switch
    {
        "zh-Hans" => "ZH",
        "es-419" => "ES_LA",
        var tag => tag.Replace('-', '_').ToUpperInvariant(),
    };
}
