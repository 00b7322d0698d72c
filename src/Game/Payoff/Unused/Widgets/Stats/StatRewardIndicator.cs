namespace Orvel.Racing.RacePayoff;

/// <summary>A skill that has grown: its name and its bar.</summary>
public sealed partial class StatRewardIndicator : Component
{
    [Copied] public TextMesh? m_Label;

    [Copied] public VehicleStatBar m_StatBar = null!;

    public void Initialize(VehicleSkill.eType type, int value, int maximum)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(value);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(value, maximum);
        Labels.Write(m_Label, type.ToString());
        m_StatBar.Type = type;
        m_StatBar.MaxValue = maximum;
        m_StatBar.Value = value;
    }
}
