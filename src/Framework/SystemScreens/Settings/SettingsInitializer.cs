using Orvel.Configurations;
using Orvel.Core;
using Orvel.Initialization;
using Orvel.Saving;
using Orvel.SystemUi;
using Orvel.WebViews;

namespace Orvel.Settings;

/// <summary>
/// The module that loads what the settings show, and applies the player's switches: now, and whenever they come back from elsewhere.
/// </summary>
public sealed partial class SettingsInitializer : ModuleInitializer
{
    public const string ConfigurationPath = "DynamicConfigs/Settings";

    private static readonly PerEngine<SettingsConfiguration?> s_configuration = new(() => null);
    private static readonly PerEngine<Action<SettingsConfiguration>?> s_updated = new(() => null);

    public static event Action<SettingsConfiguration>? ConfigurationUpdated
    {
        add => s_updated.Value += value;
        remove => s_updated.Value -= value;
    }

    public static SettingsConfiguration? Configuration => s_configuration.Value;

    protected override void InitializeModule()
    {
        var configuration = s_configuration.Value = OTKInitializer.Load<SettingsConfiguration>(ConfigurationPath);
        NativeWebViewTelemetry.PrivacyPolicyUrl = configuration.GetUrl(SettingsUrlType.PrivacyPolicy);
        configuration.Updated += OnConfigurationUpdated;
        UserPreferences.Load();
        if (CoreServices.TryGet<ICloudSaving>(out var cloud)) cloud.ReadComplete += UserPreferences.Load;
        OnSuccess();
    }

    protected override bool IsModuleInitialized() => true;

    private static void OnConfigurationUpdated(DynamicConfiguration updated)
    {
        if (updated is SettingsConfiguration configuration) Guard.Raise(s_updated.Value, s_configuration.Value = configuration);
    }
}
