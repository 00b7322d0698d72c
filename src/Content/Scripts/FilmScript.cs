using Orvel.Assets;
using Orvel.Content.Films;
using Orvel.Flow;
using Orvel.Videos.Assets;
using static Orvel.Videos.Assets.VideoResourceControlFlags;

namespace Orvel.Content.Scripts;

/// <summary>A script's line that shows a film in the player; see docs/playthrough.md.</summary>
internal static class FilmScript
{
    public static void Register(ScriptHooks script) => script.Add("film", static words => Screen(words.Next("the film's name")));

    private static void Screen(string name)
    {
        var film = FilmTable.Load(name) ?? throw new ScriptException($"there is no film \"{name}\"");
        var video = new AssetReference<VideoResource>($"Videos/Screened/{name}");
        if (!video.IsKeyValid)
        {
            Resources.Register(video.Key, () => new VideoResource
            {
                Clip = film.Clip,
                SkipOnDrop = true,
                UIControlsMask = FullscreenButton | SkipButton | PauseButton | Slider,
                ViewsBeforeSkipEnabled = 0,
                ClearOnLoadColor = Palette.Night,
            });
        }

        FlowManager.Instance.TriggerAction("GO_TO_VIDEO", new() { ["VIDEO_RESOURCE_REFERENCE"] = video });
    }
}
