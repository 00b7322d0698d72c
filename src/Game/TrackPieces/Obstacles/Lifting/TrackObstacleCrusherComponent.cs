using static Orvel.Racing.Audio.StadiumAudioEvents.eEventType;

namespace Orvel.Racing.TrackPieces;

/// <summary>A press that lifts and drops, with blades that race while it is down.</summary>
public sealed partial class TrackObstacleCrusherComponent : LiftingTrackObstacleComponent
{
    public const float BLADES_UP_DURATION = 3f;
    public const float BLADES_DOWN_DURATION = 3f;
    public const string STRUCTURE_ANIMATOR_NAME = "PR_RodizoveDavaraShow_CarCrusher";
    public const string BLADES_ANIMATOR_NAME = "PR_RodizoveDavaraShow_CarCrusher_Blades";

    /// <summary>Play while it is down.</summary>
    [Copied] public ParticleSystemComponent? m_GroundSparks;

    /// <summary>Seconds from the drop to the sparks.</summary>
    [Copied] public float m_GroundSparkVFXStartDelay = 0.25f;

    private Animator? m_StructureAnimator;
    private Animator? m_BladesAnimator;
    private TweenSequence m_GroundSparkVFXSequence;

    public bool AllAnimatorsLoaded => m_StructureAnimator.Exists() && m_BladesAnimator.Exists();

    public override void CleanUp()
    {
        base.CleanUp();
        m_GroundSparkVFXSequence.Kill();
    }

    protected override void OnAssetVisualLoaded(AssetVisual visual)
    {
        base.OnAssetVisualLoaded(visual);
        m_StructureAnimator ??= visual.GetAsset<Animator>(STRUCTURE_ANIMATOR_NAME);
        m_BladesAnimator ??= visual.GetAsset<Animator>(BLADES_ANIMATOR_NAME);
    }

    protected override void OnAssetVisualLoaded()
    {
        base.OnAssetVisualLoaded();
        if (AllAnimatorsLoaded) StartRhythm(BLADES_UP_DURATION, BLADES_DOWN_DURATION);
    }

    protected override void ProcessEffectsApplied(
        VehicleComponent vehicleComponent, TrackObstacleEffect appliedEffect, TrackObstacleEffectGroup effectGroup)
    {
        if (appliedEffect is CrushedObstacleEffect) LiftAfter(appliedEffect.GetEffectDuration(vehicleComponent) / 2f);
    }

    protected override void OnBreakingPiecesActionTriggered(TrackObstacleEffectGroup effectGroup, VehicleComponent vehicleComponent) =>
        StopGroundSparkVFX();

    protected override void TriggerTransitionUpAnimation()
    {
        StopGroundSparkVFX();
        m_StructureAnimator?.SetSoloTrigger(AnimationTriggers.STRUCTURE_TRANSITION_UP);
        m_BladesAnimator?.SetSoloTrigger(AnimationTriggers.BLADES_SLOW);
        Sound(STOP_RUBY_CAR_CRUSHER);
    }

    protected override void TriggerTransitionDownAnimation()
    {
        m_StructureAnimator?.SetSoloTrigger(AnimationTriggers.STRUCTURE_TRANSITION_DOWN);
        m_BladesAnimator?.SetSoloTrigger(AnimationTriggers.BLADES_FAST);
        Sound(START_RUBY_CAR_CRUSHER);
        m_GroundSparkVFXSequence.Kill();
        m_GroundSparkVFXSequence = StageSequence().Wait(m_GroundSparkVFXStartDelay).Call(PlayGroundSparkVFX);
    }

    private void PlayGroundSparkVFX() => m_GroundSparks?.Play();

    private void StopGroundSparkVFX()
    {
        m_GroundSparkVFXSequence.Kill();
        m_GroundSparks?.Stop();
    }

    public static class AnimationTriggers
    {
        public const string STRUCTURE_TRANSITION_UP = "TransitionUp";
        public const string STRUCTURE_TRANSITION_DOWN = "TransitionDown";
        public const string BLADES_SLOW = "TransitionToSlowBlades";
        public const string BLADES_FAST = "TransitionToQuickBlades";
    }
}
