namespace Orvel.Racing.Vehicles.Track;

/// <summary>A point of the autopilot's speed profile; it can also light the blast.</summary>
[Record]
public sealed partial class TrackVelocityMarker : TrackMarker
{
    /// <summary>The speed to have here; 0 takes no part in the profile.</summary>
    public float TargetVelocity;

    /// <summary>Passing it shows the vehicle's blast.</summary>
    public bool m_TriggerBoostVFX;

    public override bool RemoveVehicleEffect(VehicleComponent vehicle)
    {
        var wasAffected = base.RemoveVehicleEffect(vehicle);
        if (wasAffected && m_TriggerBoostVFX) vehicle.m_BoostController.OverrideBoostEnded();
        return wasAffected;
    }

    protected override void DoDirectionalEffect(VehicleComponent vehicle)
    {
        if (!m_TriggerBoostVFX) return;
        vehicle.m_BoostController.OverrideBoostStarted(true);
        base.DoDirectionalEffect(vehicle);
    }
}
