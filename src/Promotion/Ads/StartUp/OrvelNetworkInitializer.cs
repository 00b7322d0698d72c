using Orvel.Core;
using Orvel.Initialization;
using Orvel.OrvelNetwork.Services;

namespace Orvel.OrvelNetwork;

/// <summary>Starts the <see cref="OrvelNetworkService"/>.</summary>
public sealed class OrvelNetworkInitializer : ModuleInitializer
{
    protected override void InitializeModule()
    {
        var service = new OrvelNetworkService();
        CoreServices.Set<IOrvelNetworkService>(service);
        service.LoadProfile();
        service.Initialize();
        OnSuccess();
    }

    protected override bool IsModuleInitialized() => CoreServices.Get<IOrvelNetworkService>() is not null;
}
