using Orvel.Initialization;

namespace Orvel.Legal;

public sealed class LegalInitializer : ModuleInitializer
{
    protected override void InitializeModule()
    {
        LegalRequirementsManager.Initialize();
        OnSuccess();
    }

    protected override bool IsModuleInitialized() => true;
}
