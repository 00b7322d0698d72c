using Orvel.Content.Stages;
using Orvel.Videos.Views;

namespace Orvel.Content.Screens;

/// <summary>Registers the scene that starts the program, which must be the first, and many of those that the flow tables name.</summary>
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
