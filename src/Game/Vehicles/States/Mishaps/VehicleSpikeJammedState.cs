namespace Orvel.Racing.Vehicles;

/// <summary>Caught on spikes.</summary>
public sealed partial class VehicleSpikeJammedState : VehicleJammedState;
