using Orvel.Core;
using Orvel.Initialization;
using Orvel.Saving;

namespace Orvel.Settings;

/// <summary>The module that applies the player's switches, now and whenever they come back from elsewhere.</summary>
public sealed partial class SettingsInitializer : ModuleInitializer
{
    protected override void InitializeModule()
    {
        UserPreferences.Load();
        if (CoreServices.TryGet<ICloudSaving>(out var cloud)) cloud.ReadComplete += UserPreferences.Load;
        OnSuccess();
    }

    protected override bool IsModuleInitialized() => true;
}
