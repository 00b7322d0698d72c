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

    /// <summary>The blow is turned round for those who drive against it.</summary>
    [Copied] public bool m_AlwaysOnwards;

    protected override void TriggerKnockOutEffect(VehicleComponent vehicleComponent)
    {
        var way = m_LocalLaunchDirection.Forward;
        if (m_AlwaysOnwards && Vector3.Dot(way, vehicleComponent.VehicleBase.Transform.Forward) < 0f) way *= new Vector3(-1f, 1f, -1f);
        vehicleComponent.VehicleContext.TriggerKnockOutState(way * m_LaunchForce, m_LaunchDuration);
    }
}
