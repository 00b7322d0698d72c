using Orvel.Gameplay.Tracks;

namespace Orvel.Racing.Vehicles;

public static class CommonVehicleSimulationHelper
{
    private const float LeastAlignment = 0.45f;

    public static bool ShouldRecordAllDataPoints() => true;

    /// <summary>Whether a path runs along the way that the vehicle took off in, forwards or backwards.</summary>
    public static bool IsTrackPathDirectionalCompatibleWithVehicle(TrackPath trackPath, Vector3 position, VehicleSimulationData simulationData) =>
        TrackPathHelper.IsTrackPathDirectionCompatibleWithVehicleDirection(trackPath, position, simulationData.LastAttachedVehicleRightDirection, LeastAlignment);
}
