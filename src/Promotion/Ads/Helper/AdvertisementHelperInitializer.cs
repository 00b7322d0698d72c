using Orvel.Initialization;

namespace Orvel.Advertising.Helpers;

public sealed class AdvertisementHelperSettings : ModuleSettings;

/// <summary>Starts the helper and its services. It counts as ready once the helper's configuration has arrived.</summary>
public sealed partial class AdvertisementHelperInitializer : ModuleInitializer<AdvertisementHelperSettings>
{
    /// <summary>The modules that register the services.</summary>
    [Copied] public List<ModuleInitializer?> _adServices = [];

    protected override void InitializeModule()
    {
        AdvertisementHelper.Initialize();
        foreach (var service in _adServices) service?.Initialize();
        OnSuccess();
    }

    protected override bool IsModuleInitialized() => AdvertisementHelper.Initialized;
}
