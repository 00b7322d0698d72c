using Orvel.Core;
using Orvel.Initialization;

namespace Orvel.Permissions;

/// <summary>The module that brings the player's permissions.</summary>
public sealed partial class PermissionsInitializer : ModuleInitializer
{
    protected override void InitializeModule()
    {
        CoreServices.Set<IPermissionsService>(new PermissionsService());
        OnSuccess();
    }

    protected override bool IsModuleInitialized() => CoreServices.TryGet<IPermissionsService>(out _);
}
