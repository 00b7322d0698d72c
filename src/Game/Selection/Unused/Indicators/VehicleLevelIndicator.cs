namespace Orvel.Racing.VehicleSelection;

/// <summary>A car's level.</summary>
public sealed partial class VehicleLevelIndicator : Component
{
    [Copied] public TextMesh? m_Label;

    public int Value
    {
        set
        {
            ArgumentNullException.ThrowIfNull(m_Label);
            m_Label.Text = $"LV {value}";
        }
    }
}
