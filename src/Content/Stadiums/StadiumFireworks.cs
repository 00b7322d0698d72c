using static Orvel.Content.Stadiums.StadiumSize;

namespace Orvel.Content.Stadiums;

/// <summary>Fountains of sparks around the board, and stars that burst over them.</summary>
internal static class StadiumFireworks
{
    private const int Count = 10;

    private static readonly Color[] s_colors = [Palette.Pink, Palette.Sky, Palette.Lime, Palette.Orange, Palette.Purple];

    public static StadiumFireworkController AddTo(Transform parent)
    {
        var fireworks = parent.SceneObject.Add<StadiumFireworkController>();
        for (var i = 0; i < Count; i++)
        {
            var firework = Add(parent, s_colors[i % s_colors.Length], i * 3 % Count * 0.13f);
            firework.Transform.LocalPosition = At((i + 0.5f) / Count, -2.2f, Floor);
            fireworks.m_StadiumFireworks.Add(firework);
        }

        return fireworks;
    }

    private static StadiumFirework Add(Transform parent, Color color, float delay)
    {
        var firework = new SceneObject("Firework", parent).Add<StadiumFirework>();
        var sparks = firework.m_FireworkMaster = Part("Fountain", firework.Transform, 0f, 70);
        sparks.Transform.LocalEuler = new Vector3(-90f, 0f, 0f);
        sparks.Streaming(55f).Living(0.8f, 1.2f).Flying(4.5f, 6.5f).Sized(0.18f, 0.34f)
            .FromCone(0.05f, 9f).Falling(6f).Colored(Palette.Sun, color).Streaking(0.05f).Shrinking();
        var stars = Part("Stars", sparks.Transform, 4.2f, 90).Living(0.7f, 1.1f).Flying(3.2f, 4f)
            .Sized(0.24f, 0.42f).FromBall(0.05f).Falling(1.2f, 1.6f).Colored(color, Palette.Cream).Shrinking();
        for (var burst = 0; burst < 3; burst++) stars.Bursting(44, 0.5f + delay + burst * 1.4f);
        stars.Duration = firework.m_Duration + 1f;
        firework.m_SmokeMaster = firework.m_BrightSmoke = Part("Smoke", sparks.Transform, 0.2f, 6)
            .Streaming(4f).Living(0.9f, 1.3f).Flying(0.5f, 0.9f).Sized(0.4f, 0.6f).FromCone(0.1f, 25f).Growing(0.6f, 1.7f).Fading();
        firework.m_StartDelay = delay;
        firework.m_BrightSmokeColor = color.WithAlpha(0.35f);
        sparks.Loops = false;
        firework.m_SmokeMaster.Loops = false;
        return firework;
    }

    private static ParticleSystem Part(string name, Transform parent, float ahead, int most)
    {
        var system = new SceneObject(name, parent).Add<ParticleSystem>();
        system.Transform.LocalPosition = Vector3.UnitZ * ahead;
        system.MaxParticles = most;
        return system;
    }
}
