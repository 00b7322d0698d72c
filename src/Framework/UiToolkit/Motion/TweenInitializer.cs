using Orvel.Initialization;

namespace Orvel.UI.Animations.Initialization;

/// <summary>Stands for the tweens in the list of start-up modules; they are part of the engine and always ready.</summary>
public sealed class TweenInitializer : ModuleInitializer
{
    protected override void InitializeModule() => OnSuccess();

    protected override bool IsModuleInitialized() => true;
}
