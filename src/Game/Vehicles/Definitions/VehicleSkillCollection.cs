namespace Orvel.Racing.Vehicles;

/// <summary>The three ratings of a car.</summary>
[Record]
public sealed partial class VehicleSkillCollection
{
    public VehicleSkill m_Acceleration = new();
    public VehicleSkill m_Blast = new();
    public VehicleSkill m_Speed = new();

    public VehicleSkill? Get(VehicleSkill.eType type) => type switch
    {
        VehicleSkill.eType.ACCELERATION => m_Acceleration,
        VehicleSkill.eType.BLAST => m_Blast,
        VehicleSkill.eType.SPEED => m_Speed,
        _ => null,
    };
}
