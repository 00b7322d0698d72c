namespace Orvel.Engine;

/// <summary>Dulls all sources of its object while it is enabled.</summary>
public sealed partial class AudioLowPassFilter : Behaviour
{
    /// <summary>Frequencies above this many hertz fade.</summary>
    [Copied] public float Cutoff = 5000f;

    /// <summary>How much the cutoff frequency itself is raised; 1 is plain.</summary>
    [Copied] public float Resonance = 1f;

    protected override void OnEnable() => Sound.Filters.Add(this);

    protected override void OnDisable() => Sound.Filters.Remove(this);
}
