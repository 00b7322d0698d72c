namespace Orvel.Racing.Vehicles;

/// <summary>How a car drives before anything helps or hinders it.</summary>
public sealed partial class VehicleStats : DataAsset
{
    /// <summary>Tiles a second.</summary>
    [Copied] public float m_MaxVelocity = 5f;

    /// <summary>Tiles a second each second.</summary>
    [Copied] public float m_MaxAcceleration = 8f;

    /// <summary>A tap closes this part of the gap to the highest acceleration: 5 is a fifth.</summary>
    [Copied] public float m_AppliedAccelerationDivisionFactor = 5f;

    /// <summary>While the engine pulls with less than twice this, a tap adds twice this.</summary>
    [Copied] public float m_MinAccelerationFrictionMultiplier = 3f;

    /// <summary>Seconds for which the engine pulls after a tap.</summary>
    [Copied] public float m_EngineStopAccelerationDelay = 0.35f;
}
