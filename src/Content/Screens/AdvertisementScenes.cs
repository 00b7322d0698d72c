using Orvel.Advertising.Views;

namespace Orvel.Content.Screens;

/// <summary>The views that can stand before advertisements. What they show comes as popups.</summary>
internal static class AdvertisementScenes
{
    public static void BuildIntro() => new SceneObject("AdIntro").Add<AdvertisementIntroView>()._actionKey = "GO_TO_MAIN_MENU";

    public static void BuildWarning() => new SceneObject("AdWarning").Add<AdvertisementWarningView>();
}
