namespace Orvel.Racing.Core;

/// <summary>In the first race's countdown a car has been tapped often enough.</summary>
public sealed class VehicleCountdownReachedFtuxTapRatio(eVehicleID vehicleID) : BaseGameEvent
{
    public eVehicleID VehicleID { get; } = vehicleID;
}
