namespace Orvel.Racing.VehicleSelection;

/// <summary>A car's name, in capitals.</summary>
public sealed partial class VehicleNameIndicator : Component
{
    [Copied] public TextMesh? m_Label;

    public string Value
    {
        set
        {
            ArgumentNullException.ThrowIfNull(m_Label);
            m_Label.Text = value.ToUpperInvariant();
        }
    }
}
