using Orvel.Initialization;

namespace Orvel.Ratings;

public sealed class RatingsInitializer : ModuleInitializer
{
    protected override void InitializeModule()
    {
        // A desktop has no store with a review sheet of its own, so our dialog asks. It leads to the browser, so always through the gate.
        Plugins.Register(GooglePlay.Plugin, GooglePlay.RateMethod, static _ =>
        {
            new RateThisAppDialogBuilder { UseAgeGate = true }.Show();
            return null;
        });
        RateThisAppManager.PrewarmInstance();
        OnSuccess();
    }

    protected override bool IsModuleInitialized() => !RateThisAppManager.IsInstanceNull;
}
