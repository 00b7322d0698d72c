namespace Orvel.Racing.Vehicles;

/// <summary>Trails and particles in the colour of the car's skin.</summary>
public sealed partial class AIVFX : BoostVFX
{
    public void UpdateColor(Color color)
    {
        foreach (var particles in m_ParticleSystems) particles.StartColor = color;
        foreach (var trail in m_TrailRenderers)
        {
            trail.StartColor = color.WithAlpha(trail.StartColor.A);
            trail.EndColor = color.WithAlpha(trail.EndColor.A);
        }
    }
}
