using Orvel.Initialization;

namespace Orvel.Saving;

/// <summary>The module that opens what was saved.</summary>
public sealed partial class SavingInitializer : ModuleInitializer
{
    protected override void InitializeModule()
    {
        SaveManager.Instance.Load();
        OnSuccess();
    }

    protected override bool IsModuleInitialized() => !SaveManager.IsInstanceNull;
}
