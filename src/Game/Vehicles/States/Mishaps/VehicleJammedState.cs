namespace Orvel.Racing.Vehicles;

/// <summary>Caught by a saw.</summary>
public partial class VehicleJammedState : VehicleSpecialStatusState;
