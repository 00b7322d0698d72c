namespace Orvel.Racing.Grids;

/// <summary>A phase of a spewer: it keeps one pooled effect, which comes out of a mesh while the phase lasts.</summary>
public abstract partial class SpewerAnimationStateComponent : AnimationStateComponent
{
    /// <summary>The particles begin on its surface; without it there are none.</summary>
    [Copied] public MeshRenderer? m_ParticleMesh;

    private ParticleEffect? m_ParticleSystem;
    private StageElementsAccessor? m_StageElementAccessor;

    protected abstract string EffectName { get; }

    public override void InitializeAnimation(ContextBasedAnimationComponent contextAnimationComponent)
    {
        base.InitializeAnimation(contextAnimationComponent);
        m_StageElementAccessor = contextAnimationComponent.StageElementsAccessor;
        if (!m_ParticleMesh.Exists()) return;
        m_ParticleSystem ??= m_StageElementAccessor.ParticleProvider.Borrow(EffectName, Transform);
        m_ParticleSystem?.ParticleSystem.FromSurface(m_ParticleMesh);
    }

    public override void PlayAnimation() => m_ParticleSystem?.Play();

    public override void StopAnimation() => m_ParticleSystem?.Stop();

    public override void Cleanup()
    {
        m_StageElementAccessor?.ParticleProvider.GiveBack(m_ParticleSystem);
        m_ParticleSystem = null;
        base.Cleanup();
    }

    protected void Sound(StadiumAudioEvents.eEventType sound) =>
        StadiumAudioEvents.TriggerEvent(sound, m_ContextAnimationComponent?.GridObject.SceneObject);
}
