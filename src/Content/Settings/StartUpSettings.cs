using Orvel.Configurations;
using Orvel.Initialization;

namespace Orvel.Content.Settings;

/// <summary>What the start-up modules need to know. A module that isn't here has its defaults.</summary>
internal static class StartUpSettings
{
    public static void Register(ResourceStore resources) => resources.Register("Initialization/FrameworkSettings", () => new FrameworkSettings
    {
        Settings =
        [
            // There is no configuration server: the documents in Files/Configs are all that the game reads.
            new ConfigurationsSettings { _brandName = "orvel", _appName = "zoomvale", _isOffline = true },
        ],
    });
}
