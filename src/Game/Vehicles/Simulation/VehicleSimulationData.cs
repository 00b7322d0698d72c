namespace Orvel.Racing.Vehicles;

/// <summary>How a vehicle moves right now, and where it last had a road under it.</summary>
public sealed class VehicleSimulationData
{
    private readonly Dictionary<string, float> m_MaxVelocityMultipliers = [];
    private float m_MaxVelocity = VehicleSimulationConstants.UNCAPPED_VELOCITY;

    /// <summary>Along the track; below 0 it brakes.</summary>
    public float EngineAcceleration { get; set; }

    /// <summary>Along the track; below 0 the car goes backwards.</summary>
    public float CurrentVelocity { get; set; }

    /// <summary>The product of the named factors.</summary>
    public float MaxVelocityMultiplier { get; private set; } = 1f;

    /// <summary>In the world, while flying.</summary>
    public Vector3 CurrentVelocityVector { get; set; }

    public string? LastAttachedTrackPathID { get; set; } = "";
    public Vector3 LastAttachedVehicleForwardDirection { get; set; }
    public Vector3 LastAttachedVehicleRightDirection { get; set; }
    public Vector3 LastAttachedVehicleWorldPosition { get; set; }

    /// <summary>How much faster than planned the flight is played.</summary>
    public float AirBoostDeltaTimeMultiplier { get; set; } = 1f;

    /// <summary>A push that the next flight uses up.</summary>
    public Vector3 ExternalAccelerationVector { get; set; } = Vectors.NotSet;

    /// <summary>Seconds of that push which are left.</summary>
    public float ExternalAccelerationDuration { get; set; }

    /// <summary>The last piece of the race that the car drove on.</summary>
    public TrackPieceComponent? LastAttachedValidTrackPieceComponent { get; set; }

    public bool IsCapped => m_MaxVelocity != VehicleSimulationConstants.UNCAPPED_VELOCITY;

    /// <summary>It is set without the named factors, and read with them.</summary>
    public float MaxVelocity
    {
        get => m_MaxVelocity * MaxVelocityMultiplier;
        set => m_MaxVelocity = value;
    }

    public void ResetVehicleParameters()
    {
        CurrentVelocity = 0f;
        EngineAcceleration = 0f;
        CurrentVelocityVector = Vector3.Zero;
        AirBoostDeltaTimeMultiplier = 1f;
        MaxVelocityMultiplier = 1f;
        m_MaxVelocityMultipliers.Clear();
        LastAttachedTrackPathID = null;
        LastAttachedValidTrackPieceComponent = null;
        ExternalAccelerationVector = Vectors.NotSet;
        ExternalAccelerationDuration = 0f;
    }

    /// <summary>Takes the other's motion, but not its limits.</summary>
    public void CopyValuesFrom(VehicleSimulationData other)
    {
        CurrentVelocityVector = other.CurrentVelocityVector;
        CurrentVelocity = other.CurrentVelocity;
        EngineAcceleration = other.EngineAcceleration;
        AirBoostDeltaTimeMultiplier = other.AirBoostDeltaTimeMultiplier;
        LastAttachedTrackPathID = other.LastAttachedTrackPathID;
        ExternalAccelerationVector = other.ExternalAccelerationVector;
        ExternalAccelerationDuration = other.ExternalAccelerationDuration;
    }

    public float GetVelocityMultiplier(string key) => m_MaxVelocityMultipliers.TryGetValue(key, out var factor) ? factor : 1f;

    public void ModifyVelocityMultiplier(string key, float multiplier)
    {
        m_MaxVelocityMultipliers[key] = multiplier;
        MaxVelocityMultiplier = 1f;
        foreach (var (_, factor) in m_MaxVelocityMultipliers) MaxVelocityMultiplier *= factor;
    }

    internal void RecordPose(Transform car)
    {
        LastAttachedVehicleForwardDirection = car.Forward;
        LastAttachedVehicleRightDirection = car.Right;
        LastAttachedVehicleWorldPosition = car.Position;
    }
}
