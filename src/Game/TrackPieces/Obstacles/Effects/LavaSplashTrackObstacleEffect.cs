namespace Orvel.Racing.TrackPieces;

/// <summary>Splashes lava on the screen.</summary>
public sealed class LavaSplashTrackObstacleEffect : TrackObstacleEffect
{
    public override void ApplyEffect(VehicleComponent vehicleComponent)
    {
        base.ApplyEffect(vehicleComponent);
        vehicleComponent.ShowCameraVignette(eTrackEffectVignette.LAVA);
    }
}
