using Orvel.Localization.Locales;

namespace Orvel.Localization;

/// <summary>Reads texts by key from tables of one format.</summary>
public interface IContentProvider
{
    /// <summary>The texts of a locale's tables, or of the one with that name. A later table writes over an earlier one.</summary>
    Dictionary<string, string> GetStrings(Locale locale, string? fileName);
}
