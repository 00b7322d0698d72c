using Orvel.Initialization;

namespace Orvel.Cameras.Initialization;

/// <summary>What content sets for the cameras' start.</summary>
public sealed partial class CamerasSettings : ModuleSettings
{
    /// <summary>Off leaves the overlays out.</summary>
    [Copied] public bool IsOverlayEnabled = true;

    /// <summary>Things that lie over every screen for the whole run.</summary>
    [Copied] public List<SceneObject?> OverlayPrefabs = [];
}

/// <summary>The start-up module that brings the shared cameras.</summary>
public sealed class CamerasInitializer : ModuleInitializer<CamerasSettings>
{
    protected override void InitializeModule()
    {
        CameraManager.Init();
        if (Settings is { IsOverlayEnabled: true }) InitializerUtility.KeepAcrossScenes(InitializerUtility.InstantiateAll(Settings.OverlayPrefabs));
        OnSuccess();
    }

    protected override bool IsModuleInitialized() => !CameraManager.IsInstanceNull;
}
