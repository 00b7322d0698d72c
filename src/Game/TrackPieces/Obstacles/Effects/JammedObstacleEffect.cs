namespace Orvel.Racing.TrackPieces;

/// <summary>Holds a vehicle fast, with sparks on the side where the obstacle is.</summary>
public sealed partial class JammedObstacleEffect : TrackObstacleEffect
{
    public const string JAMMED_PARTICLES_FROM_LEFT_NAME = "VehicleJammedParticlesFromLeft";
    public const string JAMMED_PARTICLES_FROM_RIGHT_NAME = "VehicleJammedParticlesFromRight";

    private const float UnknownDuration = 2f;

    /// <summary>The id of the state that holds the vehicle.</summary>
    [Copied] public string m_JammedStateToGoTo = nameof(eVehicleStateID.JAMMED);

    /// <summary>Where the sparks come from; the effect's own object when not set.</summary>
    [Copied] public Transform? m_PositioningAnchor;

    public override void ApplyEffect(VehicleComponent vehicleComponent)
    {
        base.ApplyEffect(vehicleComponent);
        vehicleComponent.VehicleContext.SetState(m_JammedStateToGoTo);
        var body = vehicleComponent.VehicleBase.Transform;
        var isRight = Vector3.Dot((m_PositioningAnchor.IfExists() ?? Transform).Position - body.Position, body.Right) > 0f;
        PlayObstacleVFX(
            vehicleComponent, isRight ? JAMMED_PARTICLES_FROM_RIGHT_NAME : JAMMED_PARTICLES_FROM_LEFT_NAME,
            GetEffectDuration(vehicleComponent), 0f, 0f);
    }

    public override float GetEffectDuration(VehicleComponent vehicleComponent) =>
        (vehicleComponent.VehicleContext.GetState(m_JammedStateToGoTo) as VehicleSpecialStatusState)?.StateDuration ?? UnknownDuration;
}
