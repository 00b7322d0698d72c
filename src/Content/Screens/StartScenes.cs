using Orvel.Analytics;
using Orvel.Content.Settings;
using Orvel.Content.Worlds;
using Orvel.Flow.Initialization;
using Orvel.Initialization;

namespace Orvel.Content.Screens;

/// <summary>What runs before the first real screen.</summary>
internal static class StartScenes
{
    public static void BuildInitialization()
    {
        var app = new SceneObject(nameof(AppInitializer)).Add<AppInitializer>();
        app._moduleInitializers = StartUpModules.Make();
        app._postInitializationActions =
            [DataAsset.Create<FlowPostInitializationAction>(), DataAsset.Create<LaunchAndroidAction>(), DataAsset.Create<LaunchTelemetryAction>()];
    }

    public static void BuildSplash()
    {
        var view = new SceneObject("Splash").Add<SplashView>();
        view.Preparations =
        [
            "Atlases/WidgetPictures", Race.RacePictures.DrawingsPath, $"Audio/Music/{MainMenuView.StartMusic}",
            "Audio/SFX/ButtonDown", "Audio/SFX/ButtonFire", NightStadium.Path,
        ];
        view.NextActions = ["GO_TO_LEGAL", "GO_TO_DEVICE_TIER", "GO_TO_MAIN_MENU"];
    }
}
