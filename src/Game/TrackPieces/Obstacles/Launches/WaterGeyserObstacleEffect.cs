namespace Orvel.Racing.TrackPieces;

/// <summary>Lifts a vehicle on a column of water or lava, the same at any speed.</summary>
public sealed partial class WaterGeyserObstacleEffect : SpringPanelsObstacleEffect
{
    [Copied] public bool m_IsLava;

    protected override void TriggerKnockOutEffect(VehicleComponent vehicleComponent)
    {
        base.TriggerKnockOutEffect(vehicleComponent);
        vehicleComponent.ShowCameraVignette(m_IsLava ? eTrackEffectVignette.LAVA : eTrackEffectVignette.WATER);
        RacingAudioEvents.TriggerEvent(RacingAudioEvents.eEventType.GEYSER_UP, vehicleComponent);
    }

    protected override float GetVehicleFactor(VehicleComponent vehicleComponent) => 1f;
}
