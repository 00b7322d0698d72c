namespace Orvel.Racing.Grids;

/// <summary>Effects that somebody keeps for a while, also when they don't play. A stage may have no provider.</summary>
public static class ParticleLoans
{
    /// <summary>Takes an effect out of its pool and fastens it to an anchor; null when none is free.</summary>
    public static ParticleEffect? Borrow(this ParticleProvider? provider, string name, Transform anchor)
    {
        if (provider.IfExists()?.GetParticleSystem(name, anchor.SceneObject.Layer) is not { } effect) return null;
        effect.IsReserved = true;
        effect.Transform.SetParent(anchor, keepWorld: false);
        effect.Transform.SetIdentity();
        return effect;
    }

    /// <summary>Ends a borrowed effect at once.</summary>
    public static void GiveBack(this ParticleProvider? provider, ParticleEffect? effect)
    {
        effect?.IsReserved = false;
        provider.IfExists()?.ReturnParticleSystem(effect, clearEmittedParticles: true);
    }
}
