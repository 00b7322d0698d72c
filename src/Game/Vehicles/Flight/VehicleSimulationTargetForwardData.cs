namespace Orvel.Racing.Vehicles;

/// <summary>Between two times of a flight, the vehicle turns to face a direction.</summary>
public sealed record VehicleSimulationTargetForwardData(
    float StartLerpTime, float StopLerpTime, Vector3 VehicleTargetForward, Quaternion VehicleTargetRotation)
{
    public float LerpDuration => StopLerpTime - StartLerpTime;
}
