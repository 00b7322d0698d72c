using Orvel.Flow.LoadingScreens;
using Orvel.Initialization;

namespace Orvel.Flow.Initialization;

public sealed partial class FlowSettings : ModuleSettings
{
    /// <summary>The path of the flow tables.</summary>
    [Copied] public string _flowResourcePath = "XML/Flow";

    /// <summary>The path of the table whose entries replace those of the others.</summary>
    [Copied] public string _flowOverridesResourcePath = "XML/FlowOverrides";

    /// <summary>The key of the first screen.</summary>
    [Copied] public PlatformSpecificString _initialViewKey = new("SPLASH");

    /// <summary>The template of the loading screen; none for none.</summary>
    [Copied] public LoadingScreen? _loadingScreen;

    /// <summary>Where that template is found when none is given; so it needn't be built before the program's first picture.</summary>
    [Copied] public string _loadingScreenPath = "";

    /// <summary>The template of what is shown behind popups; none for none.</summary>
    [Copied] public SceneObject? _overlay;

    /// <summary>Sends the player's data off after each change of screen.</summary>
    [Copied] public bool _isCloudSyncOnSceneChangeEnabled = true;

    public string FlowResourcePath => _flowResourcePath;

    public string FlowOverridesResourcePath => _flowOverridesResourcePath;

    public string? InitialViewKey => _initialViewKey.Value;

    public LoadingScreen? LoadingScreen =>
        _loadingScreen ?? (_loadingScreenPath.Length > 0 ? Resources.Load<LoadingScreen>(_loadingScreenPath) : null);

    public SceneObject? Overlay => _overlay;

    public bool IsCloudSyncOnSceneChangeEnabled => _isCloudSyncOnSceneChangeEnabled;
}
