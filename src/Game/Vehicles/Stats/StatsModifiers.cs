namespace Orvel.Racing.Vehicles;

/// <summary>Changes how a car drives while it has it. The differences of all modifiers add up.</summary>
public partial class StatsModifiers : DataAsset
{
    /// <summary>Added to the highest acceleration.</summary>
    [Copied] public float m_AccelerationDifference;

    /// <summary>Added to the top speed.</summary>
    [Copied] public float m_VelocityDifference;

    /// <summary>The road's friction meanwhile; below 0 leaves it alone.</summary>
    [Copied] public float m_TrackFrictionOverride = -1f;

    /// <summary>Whether a crash takes it away.</summary>
    [Copied] public bool m_ClearOnVehicleCrash;

    /// <summary>Speed gained each second, even beyond the top speed.</summary>
    [Copied] public float m_AppliedVelocity;

    /// <summary>Seconds, for a timed modifier and for whoever times an effect by it.</summary>
    [Copied] public float m_Duration;

    /// <summary>Whether it ends by itself after its duration.</summary>
    [Copied] public bool m_AutoHandleDuration;

    /// <summary>Weighs the differences of a timed modifier over its life, from 0 to 1; without one they count in full.</summary>
    [Copied] public KeyCurve? m_DifferenceApplyMultiplierCurve;

    /// <summary>Reports a curve that reaches beyond the modifier's life; content calls it when a modifier is built.</summary>
    public virtual void Validate()
    {
        if (m_AutoHandleDuration && m_DifferenceApplyMultiplierCurve is { Keys: { Count: > 0 } keys } && (keys[0].Time < 0f || keys[^1].Time > 1f))
            Log.Error(
                "[Stats Modifier] This stats modifier's m_DifferenceApplyMultiplierCurve is not clamped between 0 and 1, extra values will be " +
                "removed.", this);
    }

    internal float WeightAfter(float seconds) => m_DifferenceApplyMultiplierCurve?.Evaluate(m_Duration > 0f ? seconds / m_Duration : 1f) ?? 1f;
}
