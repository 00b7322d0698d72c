using Orvel.Authentication.Legacy.Services;
using Orvel.Core;
using Orvel.Initialization;

namespace Orvel.Authentication.Legacy;

/// <summary>The module of the older recognition.</summary>
public sealed partial class AuthenticationInitializer : ModuleInitializer
{
    protected override void InitializeModule()
    {
        CoreServices.Set<Services.IAuthenticationService>(new AuthenticationService());
        OnSuccess();
    }

    protected override bool IsModuleInitialized() => CoreServices.TryGet<Services.IAuthenticationService>(out _);
}
