using static Orvel.Racing.RacePayoff.VehicleStatBarUnit;

namespace Orvel.Racing.RacePayoff;

/// <summary>One skill of a car as a row of notches.</summary>
public sealed partial class VehicleStatBar : Component
{
    /// <summary>Shows the last notch as just won.</summary>
    [Copied] public bool m_HighlightLastUnit;

    [Copied] public VehicleStatIcon? m_StatIcon;

    [Copied] public VehicleStatBarUnit?[] m_Units = [];

    public VehicleSkill.eType Type
    {
        get;
        set
        {
            field = value;
            m_StatIcon?.Type = value;
        }
    }

    /// <summary>Takes effect when <see cref="Value"/> is next set.</summary>
    public int MaxValue { get; set; }

    /// <summary>At least 1.</summary>
    public int Value
    {
        get;
        set
        {
            field = value < 1 ? 1 : Math.Min(value, MaxValue);
            for (var i = 0; i < m_Units.Length; i++)
                m_Units[i]?.State = i >= MaxValue
                    ? eState.NONE
                    : i >= field ? eState.EMPTY : i == field - 1 && m_HighlightLastUnit ? eState.NEW : eState.FULL;
        }
    }
}
