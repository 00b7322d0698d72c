namespace Orvel.Racing.Vehicles;

/// <summary>Volumes of a thing that wobbles and sounds when it is hit.</summary>
public sealed partial class AnimatedCollisionInfoComponent : CollisionInfoComponent
{
    /// <summary>The object of the visual that has the animator.</summary>
    [Copied] public string m_AnimatorObjectName = "";

    /// <summary>The animator's trigger for a hit.</summary>
    [Copied] public string m_OnCollisionTriggeredAnimationName = "";

    [Copied] public RacingAudioEvents.eEventType m_AudioEventType;

    private Animator? m_Animator;

    public bool AllAssetsLoaded => m_Animator.Exists();

    public override void CleanUp()
    {
        base.CleanUp();
        m_Animator = null;
    }

    public override void ProcessCollisionTriggered(VehicleComponent vehicle)
    {
        if (!m_Animator.Exists()) return;
        OVUtilities.SetSoloTrigger(m_Animator, m_OnCollisionTriggeredAnimationName);
        RacingAudioEvents.TriggerEvent(m_AudioEventType, vehicle, gridObject: GridObject);
    }

    protected override void ProcessAnyVisualLoaded(AssetVisual assetVisual) => m_Animator ??= assetVisual.GetAsset<Animator>(m_AnimatorObjectName);
}
