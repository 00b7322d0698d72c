namespace Orvel.Racing.Vehicles;

/// <summary>Leaves a crashed vehicle where it is.</summary>
public sealed partial class CrashVehicleSimulationHandler : BaseVehicleSimulationHandler;
