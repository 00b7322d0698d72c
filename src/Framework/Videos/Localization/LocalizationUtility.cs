using Orvel.Core;
using Orvel.Localization;

namespace Orvel.Videos.Localization;

public static class LocalizationUtility
{
    /// <summary>The codes by which an audio track is looked for, the player's own language first.</summary>
    public static List<string> GetFallbackLanguageIdentifiers()
    {
        if (CoreServices.Get<ILocalizationService>() is not { Locale: { } locale } service) return [];
        List<string> identifiers = [locale.ID];
        foreach (var fallback in service.GetFallbacks(locale))
            identifiers.AddRange(fallback.Language.Alpha3B.ToString(), fallback.Language.Alpha3T.ToString());
        return identifiers;
    }
}
