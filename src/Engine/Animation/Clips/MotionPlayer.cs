namespace Orvel.Engine;

/// <summary>A component that plays clips. All players move on once a frame, after the tweens and before the late calls.</summary>
public abstract class MotionPlayer : Behaviour
{
    private AnimatedParts? _parts;

    /// <summary>The values that clips write here, looked up when they are first needed.</summary>
    internal AnimatedParts Parts => _parts ??= new AnimatedParts(SceneObject);

    internal abstract void Advance();

    /// <summary>Looks the animated parts up anew, after parts of the object came or went.</summary>
    public virtual void Rebind() => _parts = null;
}
