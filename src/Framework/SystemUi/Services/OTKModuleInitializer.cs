using Orvel.Initialization;

namespace Orvel.SystemUi;

public sealed partial class OTKModuleSettings : ModuleSettings
{
    /// <summary>The event system that serves while no screen brings its own; there need be none.</summary>
    [Copied] public SceneObject? _defaultEventSystemTemplate;
}

/// <summary>Installs the default event system for the whole run.</summary>
public sealed class OTKModuleInitializer : ModuleInitializer<OTKModuleSettings>
{
    private IInputSystemController? _defaultEventSystemController;

    protected override void InitializeModule()
    {
        if (Settings?._defaultEventSystemTemplate.IfExists() is { } template)
        {
            var instance = template.Clone();
            instance.KeepAcrossScenes();
            _defaultEventSystemController = instance.Get<IInputSystemController>();
            if (_defaultEventSystemController is not null) InputSystemHandler.RegisterDefaultSystem(_defaultEventSystemController);
        }

        OnSuccess();
    }

    protected override bool IsModuleInitialized() => true;
}
