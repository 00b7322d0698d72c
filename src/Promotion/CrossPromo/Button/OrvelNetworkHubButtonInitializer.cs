using Orvel.Initialization;

namespace Orvel.CrossPromo;

public sealed class OrvelNetworkHubButtonSettings : ModuleSettings;

/// <summary>Starts the <see cref="OrvelNetworkHubButtonManager"/>, once the advertisements are ready.</summary>
public sealed class OrvelNetworkHubButtonInitializer : ModuleInitializer<OrvelNetworkHubButtonSettings>
{
    protected override void InitializeModule()
    {
        OrvelNetworkHubButtonManager.Instance.Initialize(useUnscaledTime: true);
        OnSuccess();
    }

    protected override bool IsModuleInitialized() => OrvelNetworkHubButtonManager.Initialized;
}
