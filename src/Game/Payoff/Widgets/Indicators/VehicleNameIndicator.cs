namespace Orvel.Racing.RacePayoff;

/// <summary>A car's name under a title.</summary>
public sealed partial class VehicleNameIndicator : Component
{
    [Copied] public TextMesh? m_TitleLabel, m_ValueLabel;

    public string Title { set => Labels.Write(m_TitleLabel, value.ToUpperInvariant()); }

    public string Value { set => Labels.Write(m_ValueLabel, value.ToUpperInvariant()); }
}
