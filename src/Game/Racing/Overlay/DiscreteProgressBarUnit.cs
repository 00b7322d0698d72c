using Orvel.Sprites;

namespace Orvel.Racing.Races;

/// <summary>One notch of a <see cref="DiscreteProgressBar"/>.</summary>
public sealed partial class DiscreteProgressBarUnit : Component
{
    public const string STATS_BAR_NOTCH_FILLED = "StatsBar_NotchFilled";
    public const string STATS_BAR_NOT_EMPTY = "StatsBar_NotchEmpty";

    [Copied] public OrvelSprite m_SlotOrvelSprite = null!;

    public void SetSprite(string spriteName) => m_SlotOrvelSprite.SwitchSprite(spriteName);
}
