using static Orvel.Racing.Grids.ParticleEffectSingleEdge;

namespace Orvel.Content.Effects;

/// <summary>
/// Supercharged pieces and their sparks. An effect that is fitted to an area spreads over its own x and y, so on the board it is laid flat.
/// </summary>
internal static class SparkEffects
{
    private const float Road = 0.6f;

    public static void RisingSparks(ParticleSystem sparks)
    {
        sparks.Showing("Star").Streaming(2.5f).Living(0.8f, 1.3f).FromBox(0.9f, 0.9f, 0.1f)
            .Aimed(90f, 0f, 0f).Flying(0f, 0f).Falling(-1.1f).Sized(0.14f, 0.26f)
            .Colored(Palette.Sun).Fading();
        sparks.ShapePosition = new Vector3(0f, 0f, -Road);
        Fitted(sparks.SceneObject.Add<ParticleEffect>());
    }

    public static void CracklingEdges(ParticleSystem root) => Edges(root.Aimed(90f, 0f, 0f), 0.32f, -Road, 7f);

    public static void Collected(ParticleSystem stars)
    {
        stars.Showing("Star").Bursting(10).Living(0.3f, 0.5f).FromBall(0.05f).Flying(1f, 2f).Falling(-0.5f, 3f).Sized(0.07f, 0.15f).Spinning(240f)
            .Colored(Palette.Sun, Palette.Cream).Shrinking();
        stars.With("Ring").Showing("Ring").Flashing(0.55f, 0.25f).Colored(Palette.Sun);
    }

    /// <summary>Little bolts along the four sides of a unit square, which the game stretches.</summary>
    /// <param name="lift">Along the effect's own z.</param>
    public static void Edges(ParticleSystem root, float boltSize, float lift, float perSecond)
    {
        var effect = root.Streaming(0f).SceneObject.Add<PowerSparkEffect>();
        foreach (var side in (ReadOnlySpan<Vector2>)[-Vector2.UnitX, Vector2.UnitX, -Vector2.UnitY, Vector2.UnitY])
        {
            var bolts = root.With("Edge").Showing("Zigzag").Streaming(perSecond)
                .Living(0.08f, 0.18f).FromBox(MathF.Abs(side.Y), MathF.Abs(side.X), 0f).Flying(0f, 0f)
                .Sized(boltSize * 0.6f, boltSize).Spinning(1f).Colored(Palette.Sky);
            bolts.ShapePosition = new Vector3(side * 0.5f, 0f);
            bolts.Transform.LocalPosition = new Vector3(0f, 0f, lift);
            var edge = Fitted(bolts.SceneObject.Add<ParticleEffectSingleEdge>());
            edge.m_Alignment = side.X == 0f ? eAlignment.HORIZONTAL : eAlignment.VERTICAL;
            effect.m_AllParticleSystems.Add(edge);
        }
    }

    public static T Fitted<T>(T effect) where T : ParticleEffect
    {
        effect.m_UseSystemScale = effect.m_UseSystemEmission = true;
        return effect;
    }
}
