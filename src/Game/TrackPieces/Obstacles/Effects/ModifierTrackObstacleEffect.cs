namespace Orvel.Racing.TrackPieces;

/// <summary>Changes how a vehicle drives for a while.</summary>
public partial class ModifierTrackObstacleEffect : TrackObstacleEffect
{
    [Copied] public StatsModifiers? m_StatsModifier;

    [Copied] public bool m_DoCameraShake;

    [Copied] public float m_ShakeStrength = 1f;

    /// <summary>In seconds.</summary>
    [Copied] public float m_ShakeDuration = 0.5f;

    public override void ApplyEffect(VehicleComponent vehicleComponent)
    {
        base.ApplyEffect(vehicleComponent);
        vehicleComponent.m_VehicleStatsHandler.AddModifier(m_StatsModifier);
        if (m_DoCameraShake) vehicleComponent.RaceCamera()?.TriggerCameraShake(new Vector3(m_ShakeStrength), m_ShakeDuration);
    }

    public override float GetEffectDuration(VehicleComponent vehicleComponent) => m_StatsModifier?.m_Duration ?? 0f;
}
