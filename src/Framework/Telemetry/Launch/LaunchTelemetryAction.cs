using System.Globalization;
using Orvel.ABTesting;
using Orvel.Advertisements.Telemetry;
using Orvel.Authentication;
using Orvel.Core;
using Orvel.Hardware;
using Orvel.Initialization;
using Orvel.Localization;
using Orvel.OrvelNetwork.Data;
using Orvel.OrvelNetwork.Services;
using Orvel.Platforms.Applications;
using Orvel.Saving;
using Orvel.Settings;

namespace Orvel.Analytics;

/// <summary>After the start: sets the user properties that every app of the maker has, and reports the launch.</summary>
public sealed class LaunchTelemetryAction : ScriptableAction
{
    public const string LastLaunchDateKey = "DefaultDynamicUserProperties.LastLaunchDate";

    /// <summary>Runs from the launch until the game ends it, at its first screen.</summary>
    public const string LaunchTimer = "Timer.AppLaunchToHome";

    private static readonly PerEngine<string> s_daysSinceLastLaunch = new(CountDaysSinceLastLaunch);

    // Each is asked anew whenever the properties are sent.
    private static readonly (string Key, Func<string> Value)[] s_properties =
    [
        ("DEVICE_LOCATION", () => TelemetryLocationInfo.DeviceLocation),
        ("INTERNAL_DEVICE", () => (CoreServices.Get<IAuthenticationService>()?.IsAuthenticated == true).ToString()),
        ("IS_MUSIC_ENABLED", () => UserPreferences.MusicEnabled.ToString()),
        ("IS_VOICEOVER_ENABLED", () => UserPreferences.VoiceoversEnabled.ToString()),
        ("LANGUAGE", GetLocaleIdentifier),
        ("LOCATION", () => TelemetryLocationInfo.StoreLocation),
        ("NB_DAYS_SINCE_LAST_LOGIN", () => s_daysSinceLastLaunch.Value),
        ("PLATFORM", () => "Google"),
        ("DEVICE_DISPLAY_WIDTH", () => OfDisplay(display => display.Resolution.Width)),
        ("DEVICE_DISPLAY_HEIGHT", () => OfDisplay(display => display.Resolution.Height)),
        ("DEVICE_DISPLAY_DPI", () => OfDisplay(display => display.DensityDpi)),
        ("DEVICE_DISPLAY_SIZE", () => OfDisplay(display => display.PhysicalSize)),
    ];

    public override void Invoke()
    {
        // Counted now: a first question from inside the sending of the properties would save, and might send again.
        _ = s_daysSinceLastLaunch.Value;
        foreach (var (key, value) in s_properties) OrvelTelemetry.SetUserProperty(key, value);
        OrvelTelemetry.SetUserProperty("APP_VERSION", Device.Version);
        OrvelTelemetry.SetUserProperty("BUILD_NUMBER", OrvelTelemetry.TextOf(CoreServices.Get<IApplicationService>()?.Revision) ?? "dev");
        PlayTimeTrackerEvents.Initialize();
        TelemetryLocationInfo.InfoChanged += OrvelTelemetry.UpdateUserProperties;
        TelemetryLocationInfo.Initialize();
        TriggerTelemetryEvents();
    }

    private static void TriggerTelemetryEvents()
    {
        OrvelTelemetry.StartTimedEvent(LaunchTimer);
        LogSetting("Language", GetLocaleIdentifier());
        LogSetting("Music", UserPreferences.MusicEnabled ? "On" : "Off");
        LogSetting("SoundEffects", UserPreferences.SoundEffectsEnabled ? "On" : "Off");
        LogSetting("VoiceOvers", UserPreferences.VoiceoversEnabled ? "On" : "Off");
        // The network starts only after several configurations have arrived.
        OrvelNetworkService.WhenReady(static user =>
        {
            user.BuildUserProperties();
            OrvelNetworkUser.LogInitEvents();
        });
        if (ABTest.Configuration is not { } tests) return;
        tests.LaunchTelemetryWasTriggered = true;
        if (tests.DetailsUpdatedEventRequired) OrvelTelemetry.LogEvent(ABTestConfiguration.DetailsUpdatedEvent, null, true);
    }

    private static void LogSetting(string name, string result) => OrvelTelemetry.LogEvent($"Settings.Settings_{name}", new() { ["result"] = result });

    private static string GetLocaleIdentifier() => CoreServices.Get<ILocalizationService>()?.Locale?.ID ?? TelemetryLocationInfo.Locations.Unknown;

    private static string OfDisplay(Func<IDisplay, float> value) =>
        (CoreServices.Get<IHardwareService>()?.GetDevice<IDisplay>() is { } display ? value(display) : 0f).ToString(CultureInfo.InvariantCulture);

    private static string CountDaysSinceLastLaunch()
    {
        var (culture, now) = (CultureInfo.InvariantCulture, Device.LocalNow);
        var days = DateTime.TryParse(SaveManager.Instance.Load(LastLaunchDateKey, ""), culture, out var last) ? Math.Max(0, (now - last).Days) : 0;
        SaveManager.Instance.Save(LastLaunchDateKey, now.ToString("d", culture));
        return days.ToString(culture);
    }
}
