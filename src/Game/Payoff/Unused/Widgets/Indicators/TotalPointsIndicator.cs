using System.Globalization;

namespace Orvel.Racing.RacePayoff;

/// <summary>A number of points.</summary>
public sealed partial class TotalPointsIndicator : Component
{
    [Copied] public TextMesh? m_ValueLabel;

    public int Value
    {
        get
        {
            ArgumentNullException.ThrowIfNull(m_ValueLabel);
            return int.Parse(m_ValueLabel.Text, CultureInfo.InvariantCulture);
        }

        set
        {
            ArgumentOutOfRangeException.ThrowIfNegative(value);
            Labels.Write(m_ValueLabel, value);
        }
    }
}
