namespace Orvel.Racing.TrackPieces;

/// <summary>Knocks a vehicle one fixed way.</summary>
public sealed partial class HammerObstacleEffect : KnockedOutObstacleEffect
{
    /// <summary>Looks the way of the blow.</summary>
    [Copied] public Transform m_LocalLaunchDirection = null!;

    /// <summary>An acceleration.</summary>
    [Copied] public float m_LaunchForce = 50f;

    /// <summary>For how many seconds it acts.</summary>
    [Copied] public float m_LaunchDuration;

    protected override void TriggerKnockOutEffect(VehicleComponent vehicleComponent) =>
        vehicleComponent.VehicleContext.TriggerKnockOutState(m_LocalLaunchDirection.Forward * m_LaunchForce, m_LaunchDuration);
}
