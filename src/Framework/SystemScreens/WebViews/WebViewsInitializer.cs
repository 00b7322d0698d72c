using Orvel.Initialization;

namespace Orvel.WebViews;

/// <summary>The web view's module; its manager comes with the first page.</summary>
public sealed class WebViewsInitializer : ModuleInitializer
{
    protected override void InitializeModule() => OnSuccess();

    protected override bool IsModuleInitialized() => true;
}
