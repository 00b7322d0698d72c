namespace Orvel.Engine;

/// <summary>
/// A light from infinitely far away that shines along its object's forward axis. A camera takes the first one whose layers it sees.
/// </summary>
public sealed partial class SunLight : Behaviour
{
    [Copied] public Color Color = new(1f, 0.95f, 0.84f);

    [Copied] public float Intensity = 1.5f;

    /// <summary>The layers that it shines for, a bit each; a camera that sees none of them looks for another sun.</summary>
    [Copied] public int CullingMask = Layers.All;

    /// <summary>How dark its shadows are: 0 for none, 1 for black.</summary>
    [Copied] public float ShadowStrength = 0.85f;

    /// <summary>How wide the border of a shadow is, in units.</summary>
    [Copied] public float ShadowSoftness = 0.04f;

    /// <summary>Shadows are drawn up to so many units before the camera.</summary>
    [Copied] public float ShadowDistance = 30f;

    internal override void RunningChanged(bool running) => Doors.Graphics.SetRunning(this, running);
}
