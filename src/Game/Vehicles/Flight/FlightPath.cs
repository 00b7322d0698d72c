namespace Orvel.Racing.Vehicles;

/// <summary>The points of one flight, and the pool that they come from.</summary>
public sealed class FlightPath
{
    private const int INITIA_VEHICLE_SIMULATION_DATA_POINT_POOL_COUNT_NO_RECORD_FULL_PATH = 5;
    private const int INITIAL_VEHICE_SIMULATION_DATA_POINT_POOL_COUNT_RECORD_FULL_PATH = 75;

    private readonly List<VehicleSimulationDataPoint> m_VehicleSimulationDataPointPool = new(InitialVehicleSimulationDataPointPoolCount);
    private int _used;

    public List<VehicleSimulationDataPoint> Points { get; } = new(InitialVehicleSimulationDataPointPoolCount);

    /// <summary>Seconds from take-off to the last point.</summary>
    public float Duration => Points.Count > 0 ? Points[^1].TimeElapsed : 0f;

    private static int InitialVehicleSimulationDataPointPoolCount => CommonVehicleSimulationHelper.ShouldRecordAllDataPoints()
        ? INITIAL_VEHICE_SIMULATION_DATA_POINT_POOL_COUNT_RECORD_FULL_PATH
        : INITIA_VEHICLE_SIMULATION_DATA_POINT_POOL_COUNT_NO_RECORD_FULL_PATH;

    public void InitializeDataPointPool()
    {
        CleanUpDataPointPool();
        for (var i = 0; i < InitialVehicleSimulationDataPointPoolCount; i++) m_VehicleSimulationDataPointPool.Add(new VehicleSimulationDataPoint());
    }

    /// <summary>A point that is taken stays so until the pool is reset, even when it is cut from the flight.</summary>
    public VehicleSimulationDataPoint GetFreeDataPoint()
    {
        if (_used == m_VehicleSimulationDataPointPool.Count) m_VehicleSimulationDataPointPool.Add(new VehicleSimulationDataPoint());
        return m_VehicleSimulationDataPointPool[_used++];
    }

    /// <summary>Empties the flight too.</summary>
    public void ResetAllDataPointsInPool()
    {
        Points.Clear();
        while (_used > 0) m_VehicleSimulationDataPointPool[--_used].ResetData();
    }

    public void CleanUpDataPointPool()
    {
        ResetAllDataPointsInPool();
        m_VehicleSimulationDataPointPool.Clear();
    }

    /// <summary>Keeps each point's speed, but turns it to the direction in which the flight really arrives there.</summary>
    public void RefreshSimulationVelocities(bool isAdjusted)
    {
        if (isAdjusted && Points[^1] is { IsLanding: true } landing && landing.VehicleVelocity == Vector3.Zero) CarrySpeedToTheEnd();
        var way = Vector3.Zero;
        for (var i = 1; i < Points.Count; i++)
        {
            var step = (Points[i].WorldPosition - Points[i - 1].WorldPosition).Normalized();
            if (step != Vector3.Zero) way = step;
            Points[i].VehicleVelocity = way * Points[i].VehicleVelocity.Length();
        }
    }

    /// <summary>Plays a flight that would take longer so much faster.</summary>
    public void ArriveBy(float seconds)
    {
        var duration = Duration;
        if (duration <= seconds) return;
        foreach (var point in Points) point.TimeElapsed *= seconds / duration;
    }

    private void CarrySpeedToTheEnd()
    {
        var moving = Points.FindLastIndex(static point => point.VehicleVelocity != Vector3.Zero);
        if (moving < 0) return;
        for (var i = moving + 1; i < Points.Count; i++) Points[i].VehicleVelocity = Vector3.UnitZ * Points[moving].VehicleVelocity.Length();
    }
}
