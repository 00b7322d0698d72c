using Orvel.Videos;
using Orvel.Videos.Assets;

namespace Orvel.Racing.Menu;

/// <summary>Explains by a film that loops.</summary>
public partial class VideoFTUXPopupView : FTUXPopupView
{
    /// <summary>The film, its player, and the screen that shows the player's picture.</summary>
    [Copied] public VideoResource? m_VideoResource;
    [Copied] public OrvelVideoPlayer m_OrvelVideoPlayer = null!;
    [Copied] public Renderer m_VideoRenderer = null!;

    private Material? m_DuplicatedScreenMaterial;

    public override void OnViewLoaded(Dictionary<string, object?>? parameters)
    {
        base.OnViewLoaded(parameters);
        m_VideoRenderer.SharedMaterial = m_DuplicatedScreenMaterial = m_VideoRenderer.SharedMaterial?.Clone();
        m_OrvelVideoPlayer.Play(m_VideoResource);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_DuplicatedScreenMaterial?.Destroy();
    }
}
