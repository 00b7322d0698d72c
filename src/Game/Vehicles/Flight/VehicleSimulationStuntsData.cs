namespace Orvel.Racing.Vehicles;

/// <summary>Between two times of a flight, the vehicle's body turns over.</summary>
/// <param name="StuntInput">Degrees about each axis.</param>
/// <param name="StuntAdditionalInput">Whole turns on the way to a position; not set for none.</param>
public sealed record VehicleSimulationStuntsData(
    float StartTime, float EndTime, VehicleSimulationStuntsData.eStuntDataType StuntDataType,
    Vector3 StuntInput, Vector3 StuntAdditionalInput, Ease EaseType)
{
    public enum eStuntDataType
    {
        NONE = 0,

        /// <summary>Turns by the angles.</summary>
        DO_STUNT = 1,

        /// <summary>Turns to them.</summary>
        ANIMATE_TO_POSITION = 2,
    }

    public float EndTime { get; set; } = EndTime;

    public float Duration => MathF.Abs(EndTime - StartTime);
}
