using Orvel.Core;
using Orvel.Localization;

namespace Orvel.Racing.Payoff;

/// <summary>The words of the screens after a race. Without a language they are empty, and the show goes on.</summary>
internal static class PayoffTexts
{
    public static string? LocaleID => CoreServices.Get<ILocalizationService>()?.Locale?.ID;

    public static bool IsRichTextSupported => !PayoffContext.PAYOFF_RICH_TEXT_UNSUPPORTED_LANGUAGES.Contains(LocaleID ?? "en");

    public static string Get(string key) => CoreServices.Get<ILocalizationService>()?.GetText(key) ?? "";

    public static string NameOf(VehicleDefinition car) => Get(LocalizationUtility.GetVehicleKeys(car.m_ID, out _));
}
