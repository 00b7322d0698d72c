namespace Orvel.Engine;

/// <summary>The echoes of a room or a stadium: many that feed each other, a little different on each side.</summary>
internal static class Room
{
    // Lengths in samples without common factors, so that the echoes never pile up.
    private static readonly int[] s_combs = [1687, 1601, 2053, 2251];
    private static readonly int[] s_spreads = [347, 113];
    private const int SideShift = 31;

    public static void Apply(SoundBuffer sound, float size, float amount)
    {
        var dry = new float[sound.Count];
        for (var i = 0; i < dry.Length; i++) dry[i] = 0.5f * (sound.Left[i] + sound.Right[i]);
        Add(dry, sound.Left, size, amount, 0);
        Add(dry, sound.Right, size, amount, SideShift);
    }

    private static void Add(float[] dry, float[] output, float size, float amount, int shift)
    {
        var wet = new float[dry.Length];
        foreach (var comb in s_combs) Comb(dry, wet, (int)(comb * (0.7f + size)) + shift, 0.7f + 0.2f * size);
        foreach (var spread in s_spreads) Spread(wet, spread + shift);
        for (var i = 0; i < wet.Length; i++) output[i] += amount * 0.3f * wet[i];
    }

    private static void Comb(float[] input, float[] sum, int length, float feedback)
    {
        var line = new float[length];
        var dull = 0f;
        for (int i = 0, at = 0; i < input.Length; i++, at = at + 1 == length ? 0 : at + 1)
        {
            var echo = line[at];
            sum[i] += echo;
            // Walls swallow the high notes first.
            dull += 0.6f * (echo - dull);
            line[at] = input[i] + feedback * dull;
        }
    }

    private static void Spread(float[] samples, int length)
    {
        var line = new float[length];
        for (int i = 0, at = 0; i < samples.Length; i++, at = at + 1 == length ? 0 : at + 1)
        {
            var late = line[at];
            var input = samples[i];
            samples[i] = late - 0.5f * input;
            line[at] = input + 0.5f * samples[i];
        }
    }
}
