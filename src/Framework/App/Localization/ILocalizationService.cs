using Orvel.Localization.Locales;

namespace Orvel.Localization;

/// <summary>The texts and fonts of the language that the player chose.</summary>
public interface ILocalizationService
{
    /// <summary>Raised when the texts have changed to another language.</summary>
    event Action<Locale>? LocaleUpdated;

    Locale? Locale { get; set; }

    /// <summary>The font that shows a language in place of the given one, or null when that one does.</summary>
    LocalizedFont? GetFont(Locale locale, Font? font);

    /// <summary>The text of a key, or the default when there is none.</summary>
    string? GetText(string key, string? defaultValue = null);
}
