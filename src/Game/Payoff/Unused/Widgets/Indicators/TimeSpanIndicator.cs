namespace Orvel.Racing.RacePayoff;

/// <summary>A race time under a title.</summary>
public sealed partial class TimeSpanIndicator : Component
{
    [Copied] public TextMesh? m_TitleLabel, m_ValueLabel;

    public string Title { set => Labels.Write(m_TitleLabel, value.ToUpperInvariant()); }

    /// <summary>In seconds.</summary>
    public float Value { set => Labels.Write(m_ValueLabel, TimeSpan.FromSeconds(value).ToRaceTimeString()); }
}
