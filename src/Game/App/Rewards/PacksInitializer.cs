using Orvel.Initialization;

namespace Orvel.Racing.Payoff;

/// <summary>Loads the packs and the inactive items before the first screen.</summary>
public sealed partial class PacksInitializer : ModuleInitializer
{
    protected override void InitializeModule()
    {
        ActiveItemManager.Instance.Initialize();
        PackDefinition.PrewarmInstance();
        OnSuccess();
    }

    protected override bool IsModuleInitialized() => !ActiveItemManager.IsInstanceNull;
}
