namespace Orvel.Racing.Vehicles;

/// <summary>The particles for one paint, or for one kind of road.</summary>
[Record]
public sealed partial class RoadTypeToParticleSystems
{
    public eRoadPaintType m_LiquidRoadType;
    public eRoadType m_RoadType;
    public List<ParticleSystemToTransform> m_Effects = [];

    public bool IsPlaying { get; private set; }

    public void Play()
    {
        foreach (var effect in m_Effects) effect.Play();
        IsPlaying = true;
    }

    public void Stop(ParticleStop behaviour)
    {
        if (!IsPlaying) return;
        foreach (var effect in m_Effects) effect.Stop(behaviour);
        IsPlaying = false;
    }
}
