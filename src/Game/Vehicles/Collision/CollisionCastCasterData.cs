namespace Orvel.Racing.Vehicles;

/// <summary>What a receiver learns of the cast that hit it.</summary>
public sealed class CollisionCastCasterData(VehicleComponent? vehicleComponent)
{
    /// <summary>Null for the casts of obstacles.</summary>
    public VehicleComponent? VehicleComponent { get; private set; } = vehicleComponent;

    public RayHit RaycastHit { get; set; }

    public void CleanUp()
    {
        VehicleComponent = null;
        RaycastHit = default;
    }
}
