namespace Orvel.Engine;

/// <summary>A random generator whose state can be seeded, read and restored.</summary>
public sealed class RandomSource
{
    public RandomSource(ulong seed = 1) => Seed(seed);

    public ulong State { get; set; }

    /// <summary>A number from 0 to 1, both included.</summary>
    public float Value => (Next() >> 8) / 16777215f;

    public void Seed(ulong seed)
    {
        State = seed + 0x9E3779B97F4A7C15;
        Next();
    }

    /// <summary>A number between two ends, both included.</summary>
    public float Range(float from, float to) => from + (to - from) * Value;

    /// <summary>A whole number from the first, included, to the second, excluded.</summary>
    public int Range(int from, int to) => to <= from ? from : from + (int)(Next() * (ulong)(to - (long)from) >> 32);

    public Vector3 InsideSphere()
    {
        while (true)
        {
            var point = new Vector3(Range(-1f, 1f), Range(-1f, 1f), Range(-1f, 1f));
            if (point.LengthSquared() <= 1f) return point;
        }
    }

    // PCG: 64 bits of state, 32 bits out.
    private uint Next()
    {
        var old = State;
        State = old * 6364136223846793005 + 1442695040888963407;
        var shifted = (uint)(((old >> 18) ^ old) >> 27);
        return uint.RotateRight(shifted, (int)(old >> 59));
    }
}

/// <summary>The two generators: one decides what happens, one only how it looks and sounds.</summary>
public static class Randoms
{
    private static readonly PerEngine<RandomSource> s_game = new(static () => Create(1));
    private static readonly PerEngine<RandomSource> s_effects = new(static () => Create(7));

    public static RandomSource Game => s_game.Value;

    /// <summary>For particles and sound variation, so that a race runs the same without a picture.</summary>
    public static RandomSource Effects => s_effects.Value;

    // Under a fixed step every run is alike.
    private static RandomSource Create(ulong seed) =>
        new(GameEngine.IsRunning && GameEngine.Current.Options.FixedStep is not null ? seed : seed + (ulong)DateTime.UtcNow.Ticks);
}
