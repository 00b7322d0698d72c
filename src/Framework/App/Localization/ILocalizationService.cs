using Orvel.Localization.Locales;

namespace Orvel.Localization;

/// <summary>The language that the app speaks, with its texts and fonts.</summary>
public interface ILocalizationService
{
    /// <summary>Raised when the texts have changed, also when the language stayed the same.</summary>
    event Action<Locale>? LocaleUpdated;

    /// <summary>The present locale; null until one is chosen. Setting one that the app doesn't speak takes the nearest that it does.</summary>
    Locale? Locale { get; set; }

    /// <summary>What the app speaks when nothing says otherwise.</summary>
    Locale? DefaultLocale { get; }

    /// <summary>What the app starts with from now on; null leaves it to the system's language. The present locale stays.</summary>
    Locale? PreferredLocale { set; }

    /// <summary>What the app speaks; null until that is known. A tag that says nothing leaves a gap.</summary>
    IReadOnlyList<Locale?>? SupportedLocales { get; }

    /// <summary>What the system is set to.</summary>
    Locale? SystemLocale { get; }

    string? FormatCurrency(Locale locale, decimal amount);

    /// <summary>The locales that can stand in for one, the nearest first; it begins with the locale itself.</summary>
    List<Locale> GetFallbacks(Locale locale);

    /// <summary>The font that shows a language in place of the given one, or null when that one does.</summary>
    LocalizedFont? GetFont(Locale locale, Font? font);

    /// <summary>The text of a key, or the default when there is none.</summary>
    string? GetText(string key, string? defaultValue = null);
}
