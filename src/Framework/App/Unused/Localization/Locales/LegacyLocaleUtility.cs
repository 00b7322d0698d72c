namespace Orvel.Localization.Locales;

/// <summary>Reads the names that older versions of the app had for its languages, such as "ES_LA".</summary>
public static class LegacyLocaleUtility
{
    /// <summary>The tag that an old name stands for: "ES_LA" gives "es-419", "en_us" gives "en-US".</summary>
    public static string? GetProperLanguageString(string? oldLanguageId)
    {
        if (string.IsNullOrWhiteSpace(oldLanguageId)) return null;
        var id = oldLanguageId.ToLowerInvariant();
        if (id.Contains("es") && id.Contains("la")) return "es-419";
        if (id.Contains("zh")) return id.Contains("hans") ? "zh-Hans" : id.Contains("hant") ? "zh-Hant" : "zh";
        return id.Split('_') is [var language, var region, ..] ? $"{language}-{region.ToUpperInvariant()}" : id;
    }

    /// <summary>Returns whether the name has the format of old versions, which starts with an upper-case language code.</summary>
    public static bool IsLegacyLanguageCode(string? language) =>
        language?.Split('_')[0] is { } code && Codes<LanguageCodes.ISO6391.Alpha2>.TryParse(code, out var known) && code == known.ToString();
}
