using Orvel.Content.Assets;

namespace Orvel.Content.Pieces.Building;

/// <summary>Particles that an obstacle plays when it wants to.</summary>
public static class Puffs
{
    public const string Stars = "HitStars";
    public const string Sparks = "GroundSparks";
    public const string Thump = "ThumpDust";
    public const string Rumble = "RumbleDust";

    /// <param name="places">In the piece's frame; each gets one effect of the pool.</param>
    public static T AddPuff<T>(this GridObject piece, string pool, params ReadOnlySpan<Vector3> places) where T : ParticleSystemComponent, new() =>
        piece.Attach<T>(pool).Of(pool, places);

    public static ParticleSystemComponent AddPuff(this GridObject piece, string pool, params ReadOnlySpan<Vector3> places) => piece.AddPuff<ParticleSystemComponent>(pool, places);

    /// <summary>The same inside a visual.</summary>
    public static ParticleSystemComponent AddPuff(this SceneObject visual, string name, string pool, params ReadOnlySpan<Vector3> places) =>
        new SceneObject(name, visual.Transform).Add<ParticleSystemComponent>().Of(pool, places);

    private static T Of<T>(this T puff, string pool, ReadOnlySpan<Vector3> places) where T : ParticleSystemComponent
    {
        (puff.m_SystemToLoad, puff.m_PlayOnStart) = (pool, false);
        foreach (var place in places) puff.m_Anchors.Add(puff.Transform.AddPlace("Nozzle", place, place + Vector3.UnitZ));
        return puff;
    }
}
