namespace Orvel.Racing.TrackPieces;

/// <summary>Splashes the screen of a passing vehicle.</summary>
public sealed partial class ScreenEffectAttachedEventComponent : VehicleAttachedEventComponent
{
    [Copied] public eTrackEffectVignette m_VignetteType;

    protected override void Trigger(VehicleComponent vehicle) => vehicle.ShowCameraVignette(m_VignetteType);
}
