using Orvel.Videos;
using Orvel.Videos.Output.Video;

namespace Orvel.Content.Films;

/// <summary>Makes what plays a film into a texture.</summary>
internal static class FilmPlayers
{
    public static (OrvelVideoPlayer Player, RenderTexture Picture) Add(Transform parent, string name)
    {
        var home = new SceneObject(name, parent);
        home.SetActive(false);
        var player = home.Add<OrvelVideoPlayer>();
        var target = home.Add<RenderTextureVideoTarget>();
        target.TargetTexture = new RenderTexture(640, 360);
        player._player = home.Add<VideoPlayer>();
        player._videoTarget = target;
        player.m_ReleaseVideoTextureOnDestroy = true;
        home.SetActive(true);
        return (player, target.TargetTexture);
    }
}
