namespace Orvel.Racing.Vehicles;

/// <summary>One rating of a car, from 1 to 10.</summary>
[Record]
public sealed partial class VehicleSkill
{
    public int m_MaxValue = 10;
    public int m_MinValue = 1;
    public int m_Value = 1;

    public enum eType
    {
        NONE = -1,
        ACCELERATION = 0,
        BLAST = 1,
        SPEED = 2,
    }

    public int Value
    {
        get => Limited(m_Value);
        set => m_Value = Limited(value);
    }

    private int Limited(int value) => value < m_MinValue ? m_MinValue : Math.Min(value, m_MaxValue);
}
