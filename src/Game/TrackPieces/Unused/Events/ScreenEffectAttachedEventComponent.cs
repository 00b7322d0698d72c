namespace Orvel.Racing.TrackPieces;

/// <summary>Shows an effect, such as a splash, on the screen of a passing vehicle's player.</summary>
public sealed partial class ScreenEffectAttachedEventComponent : VehicleAttachedEventComponent
{
    [Copied] public eTrackEffectVignette m_VignetteType;

    protected override void Trigger(VehicleComponent vehicle) => vehicle.ShowCameraVignette(m_VignetteType);
}
