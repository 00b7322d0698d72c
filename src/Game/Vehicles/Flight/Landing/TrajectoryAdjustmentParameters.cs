namespace Orvel.Racing.Vehicles;

/// <summary>How far around a miss a lane is looked for, in tiles.</summary>
public sealed partial class TrajectoryAdjustmentParameters : DataAsset
{
    /// <summary>Ahead and behind.</summary>
    [Copied] public float m_ForwardSearchRadius = 1.5f;

    /// <summary>To each side.</summary>
    [Copied] public float m_PerpendicularSearchRadius;

    /// <summary>The step of the search along the flight.</summary>
    [Copied] public float m_ForwardSearchIncrementValue = 0.35f;

    /// <summary>The step across it.</summary>
    [Copied] public float m_PerpendicularSearchIncrementValue = 0.35f;
}
