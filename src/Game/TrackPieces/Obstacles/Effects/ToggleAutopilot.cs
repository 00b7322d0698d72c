using System.Linq;

namespace Orvel.Racing.TrackPieces;

/// <summary>Takes the wheel of a vehicle until it has left the piece.</summary>
public sealed partial class ToggleAutopilot : TrackObstacleEffect
{
    /// <summary>The speeds and stunts along the piece.</summary>
    [Copied] public TrackMarkers m_MarkerCalculator = new();

    /// <summary>Takes only those who drive against the facing of the nearest box.</summary>
    [Copied] public bool m_CheckDirection;

    /// <summary>The boxes at the piece's ends, each looking outwards.</summary>
    [Copied] public List<CollisionCastBoxCaster> m_BoxCasterList = [];

    public override bool IsForcingCollision => true;

    public override void ApplyEffect(VehicleComponent vehicleComponent)
    {
        base.ApplyEffect(vehicleComponent);
        if (!m_CheckDirection || IsDirectionValid(vehicleComponent)) vehicleComponent.VehicleContext.TriggerAutopilot(m_MarkerCalculator);
    }

    public override void RemoveEffect(VehicleComponent vehicleComponent)
    {
        base.RemoveEffect(vehicleComponent);
        if (!vehicleComponent.Exists()) return;
        // The next piece may have the wheel already.
        if (vehicleComponent.VehicleContext.IfExists() is { } machine && machine.TrackMarkers == m_MarkerCalculator) machine.DisableAutopilot();
        m_MarkerCalculator.RemoveVehicleEffects(vehicleComponent);
    }

    private bool IsDirectionValid(VehicleComponent vehicle)
    {
        var body = vehicle.VehicleBase.Transform;
        var nearest = m_BoxCasterList.MinBy(caster => Vector3.DistanceSquared(caster.Transform.Position, body.Position));
        return nearest is not null && Vector3.Dot(nearest.Transform.Forward, body.Forward) < 0f;
    }
}
