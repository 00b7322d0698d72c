namespace Orvel.Racing.Races;

/// <summary>Looks where the nose of a car in the air points.</summary>
public sealed partial class AirbornRacingCameraState : RacingCameraState
{
    /// <summary>How far it follows the nose up and down, 0 to 1.</summary>
    [Copied] public float m_VerticalDampening = 1f;

    protected override Vector3 GetLookAtPosition()
    {
        if (!IsStateActive || Simulation?.GetVehicleTransform() is not { } car) return base.GetLookAtPosition();
        return car.Position + car.Forward * new Vector3(1f, Numbers.Clamp01(m_VerticalDampening), 1f) * LookAheadDistance;
    }
}
