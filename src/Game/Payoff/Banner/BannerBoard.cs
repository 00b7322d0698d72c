namespace Orvel.Racing.Payoff;

/// <summary>The board behind a banner's words. It turns with them, so that nobody sees it empty, and a small line alone has it for itself.</summary>
public sealed partial class BannerBoard : Component
{
    /// <summary>Holds the small line at its place above the large one.</summary>
    [Copied] public Transform m_SmallLine = null!;

    /// <summary>By how many units it stands lower while it is alone, and how many times as large.</summary>
    [Copied] public float m_LowerAlone, m_LargerAlone = 1f;

    private float _room;

    /// <summary>Follows the words, from 0 for unseen to 1.</summary>
    public void Follow(float smallLine, float largeLine)
    {
        var words = MathF.Max(smallLine, largeLine);
        Transform.LocalScale = Vector3.One.WithY(Ease.OutBack.At(Numbers.Clamp01(2f * words)));
        // What has made room for the large line keeps its place until both are gone.
        _room = words <= 0f ? 0f : MathF.Max(_room, Ease.OutQuad.At(Numbers.Clamp01(2f * largeLine)));
        m_SmallLine.LocalPosition = m_SmallLine.LocalPosition.WithY(-m_LowerAlone * (1f - _room));
        m_SmallLine.LocalScale = new Vector3(Numbers.Lerp(m_LargerAlone, 1f, _room));
    }
}
