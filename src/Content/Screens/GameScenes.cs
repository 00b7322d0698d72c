using Orvel.Content.Stages;
using Orvel.Videos.Views;

namespace Orvel.Content.Screens;

/// <summary>
/// Registers the scenes of the start, the films, the advertisements and the stage. Other screens register their own. The flow tables name the
/// scenes; the first one starts the program.
/// </summary>
internal static class GameScenes
{
    public static void Register(SceneStore scenes)
    {
        scenes.Register("Initialization", StartScenes.BuildInitialization);
        scenes.Register("Splash", StartScenes.BuildSplash);
        scenes.Register("Prompt", PromptScene.Build);
        scenes.Register(MemoryWarningScene.Name, MemoryWarningScene.Build);
        scenes.Register("Video", static () => VideoScenes.Build<VideoView>("Video"));
        scenes.Register("Opening", VideoScenes.BuildOpening);
        scenes.Register("VideoPlayer", VideoScenes.BuildPlayer);
        scenes.Register("AdIntro", AdvertisementScenes.BuildIntro);
        scenes.Register("AdWarning", AdvertisementScenes.BuildWarning);
        scenes.Register("AdAgeGate", AdvertisementScenes.BuildAgeGate);
        scenes.Register(CrossPromo.LandingPageScene.Name, CrossPromo.LandingPageScene.Build);
        scenes.Register(GameScene.Name, static () => GameScene.Build());
    }
}
