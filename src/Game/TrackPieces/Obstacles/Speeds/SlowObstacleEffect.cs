namespace Orvel.Racing.TrackPieces;

/// <summary>Brings a car to another speed, at once or by and by.</summary>
public sealed partial class SlowObstacleEffect : TrackObstacleEffect
{
    /// <summary>How <see cref="m_VelocityImpact"/> leads to the new speed.</summary>
    [Copied] public eType m_ImpactType;

    [Copied] public float m_VelocityImpact;

    /// <summary>By how much the speed changes in a second; 0 or less for at once.</summary>
    [Copied] public float m_Speed = -1f;

    private readonly List<VehicleVelocity> m_VehicleVelocities = [];

    public enum eType
    {
        RELATIVE = 0,
        ABSOLUTE = 1,
        MULTIPLIER = 2,
    }

    public override void ApplyEffect(VehicleComponent vehicleComponent)
    {
        base.ApplyEffect(vehicleComponent);
        var speed = vehicleComponent.SimulationData.CurrentVelocity;
        var target = m_ImpactType switch
        {
            eType.RELATIVE => speed + m_VelocityImpact,
            eType.ABSOLUTE => m_VelocityImpact,
            _ => speed * m_VelocityImpact,
        };
        if (m_Speed <= 0f) vehicleComponent.SimulationData.CurrentVelocity = target;
        else m_VehicleVelocities.Add(new(vehicleComponent, speed, target));
    }

    public override void UpdateEffect(float deltaTime)
    {
        base.UpdateEffect(deltaTime);
        for (var i = m_VehicleVelocities.Count - 1; i >= 0; i--)
            if (!m_VehicleVelocities[i].Approach(m_Speed * deltaTime)) m_VehicleVelocities.RemoveAt(i);
    }

    public override void RemoveEffect(VehicleComponent vehicleComponent)
    {
        base.RemoveEffect(vehicleComponent);
        for (var i = m_VehicleVelocities.Count - 1; i >= 0; i--)
        {
            if (m_VehicleVelocities[i].Vehicle != vehicleComponent) continue;
            if (vehicleComponent.Exists()) vehicleComponent.SimulationData.CurrentVelocity = m_VehicleVelocities[i].TargetVelocity;
            m_VehicleVelocities.RemoveAt(i);
        }
    }

    private readonly record struct VehicleVelocity(VehicleComponent Vehicle, float StartingVelocity, float TargetVelocity)
    {
        /// <summary>False once the car is there, or something else has changed its speed.</summary>
        public bool Approach(float step)
        {
            if (!Vehicle.Exists()) return false;
            var speed = Vehicle.SimulationData.CurrentVelocity;
            if (speed < MathF.Min(StartingVelocity, TargetVelocity) || speed > MathF.Max(StartingVelocity, TargetVelocity)) return false;
            Vehicle.SimulationData.CurrentVelocity = Numbers.MoveTowards(speed, TargetVelocity, step);
            return MathF.Abs(TargetVelocity - speed) > step;
        }
    }
}
