namespace Orvel.Racing.Grids;

/// <summary>Sparks along all sides of a rectangle.</summary>
public sealed partial class PowerSparkEffect : ParticleEffect
{
    /// <summary>The sides, which are children of this effect.</summary>
    [Copied] public List<ParticleEffectSingleEdge> m_AllParticleSystems = [];

    public override bool isPlaying => m_AllParticleSystems is [var first, ..] ? IsReserved || first.isPlaying : base.isPlaying;

    public override float time => m_AllParticleSystems is [var first, ..] ? first.time : base.time;

    public override void OnAwake()
    {
        base.OnAwake();
        foreach (var edge in m_AllParticleSystems) edge.OnAwake();
    }

    public override void SetStartColor(Color startColor)
    {
        foreach (var edge in m_AllParticleSystems) edge.SetStartColor(startColor);
    }

    public override void SetParticleShape(Vector3 tileScale, Vector3 baseScale, bool isUI = false)
    {
        foreach (var edge in m_AllParticleSystems) edge.SetParticleShape(tileScale, baseScale, isUI);
    }

    public override void SetParticleShape(Vector3 tileScale, float emissionMultiplier, bool isUI = false)
    {
        foreach (var edge in m_AllParticleSystems) edge.SetParticleShape(tileScale, emissionMultiplier, isUI);
    }
}
