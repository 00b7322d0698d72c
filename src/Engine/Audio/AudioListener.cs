namespace Orvel.Engine;

/// <summary>The ears: sources with a place are heard from here. The one enabled last listens; without any, all is heard as if near.</summary>
public sealed partial class AudioListener : Behaviour
{
    protected override void OnEnable() => Sound.Listeners.Add(this);

    protected override void OnDisable() => Sound.Listeners.Remove(this);
}
