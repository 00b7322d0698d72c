using Orvel.Core;
using Orvel.Localization;
using Orvel.Localization.Configurations;
using Orvel.Saving;

namespace Orvel.Endurance;

/// <summary>What a parent has set, as it acts.</summary>
internal static class Settings
{
    public static bool HasLanguage => new UserPreferences().PreferredLocale is not null;

    public static string? Language => CoreServices.Get<ILocalizationService>()?.Locale?.ID;

    private static bool HasQuality => SaveManager.Instance.ContainsKey(TierMatrixBenchmark.BENCHMARK_LEVEL_OVERRIDE_SAVE_KEY);

    /// <summary>Without the language and the quality that nobody has chosen; they follow the computer.</summary>
    public static IEnumerable<string> Describe() => GameEngine.Current.Script.Reports["settings"]().Split(", ")
        .Where(static setting => setting.Split(' ')[0] switch
        {
            "language" => HasLanguage,
            "quality" => HasQuality,
            _ => true,
        });
}
