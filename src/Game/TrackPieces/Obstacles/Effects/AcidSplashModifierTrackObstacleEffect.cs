namespace Orvel.Racing.TrackPieces;

/// <summary>A modifier that comes with a splash of slime.</summary>
public sealed partial class AcidSplashModifierTrackObstacleEffect : ModifierTrackObstacleEffect
{
    public const string SPLASH_FX = "AcidSplash";

    /// <summary>Where the splash plays; the effect's own object when not set.</summary>
    [Copied] public Transform? m_SplashAnchor;

    public override void ApplyEffect(VehicleComponent vehicleComponent)
    {
        base.ApplyEffect(vehicleComponent);
        vehicleComponent.ShowCameraVignette(eTrackEffectVignette.ACID);
        var anchor = m_SplashAnchor.IfExists() ?? Transform;
        m_ParticleProvider?.GetParticleSystem(SPLASH_FX)?.Play(true, anchor.Position, anchor.Rotation, anchor.WorldScale);
    }
}
