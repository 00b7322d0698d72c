using Orvel.Sprites;

namespace Orvel.Racing.VehicleSelection;

/// <summary>Shows a rank of style as a picture.</summary>
public sealed partial class StyleRankIndicator : Component
{
    public enum eStyleRank
    {
        NONE = 0,
        AWESOME = 1,
        BLASTIN = 2,
        CRASH = 3,
        CRAZY = 4,
        DARING = 5,
        NOTBAD = 6,
        STYLISH = 7,
    }

    [Copied] public eStyleRank m_Rank;

    [Copied] public OrvelSprite? m_Sprite;

    public eStyleRank Rank
    {
        set => SetValue(value);
    }

    public void SetValue(eStyleRank rank)
    {
        m_Rank = rank;
        ArgumentNullException.ThrowIfNull(m_Sprite);
        m_Sprite.SceneObject.SetActive(rank != eStyleRank.NONE);
        if (rank != eStyleRank.NONE) m_Sprite.SwitchSprite($"UI_SP_StyleRank_{rank}");
    }
}
