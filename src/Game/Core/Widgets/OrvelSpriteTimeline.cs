using Orvel.Sprites;

namespace Orvel.Racing.Core;

/// <summary>Hands a colour that a clip moves to a sprite. Its owner calls it while the clip plays.</summary>
public sealed partial class OrvelSpriteTimeline : Component
{
    /// <summary>What is tinted.</summary>
    [Copied] public OrvelSprite m_Sprite = null!;

    /// <summary>What the clip writes.</summary>
    [Copied] public Color m_Color = Color.White;

    public void UpdateOrvelSprite() => m_Sprite.Color = m_Color;
}
