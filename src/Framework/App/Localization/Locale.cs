namespace Orvel.Localization.Locales;

/// <summary>A language, written as a tag such as "en", "zh-Hant" or "es-419".</summary>
public sealed class Locale
{
    private Locale(string id) => ID = id;

    public string ID { get; }

    public static Locale? Parse(string? tag) => string.IsNullOrEmpty(tag) ? null : new Locale(tag);
}
