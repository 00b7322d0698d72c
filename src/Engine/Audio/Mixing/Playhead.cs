namespace Orvel.Engine;

/// <summary>
/// The place in a clip, in samples with 32 bits behind the point. Whole numbers make the main thread's count and the mixer's agree to the last bit.
/// </summary>
internal static class Playhead
{
    public const int Shift = 32;
    private const float FastestPitch = 16f;

    public static long At(int sample) => (long)sample << Shift;

    public static long StepOf(float pitch, int frequency)
    {
        var safe = pitch > 0f ? MathF.Min(pitch, FastestPitch) : 0f;
        return (long)Math.Round((double)safe * frequency / SoundSystem.SampleRate * (1L << Shift));
    }

    /// <summary>Moves on by so many samples of the clock; false when the clip has come to its end.</summary>
    public static bool Move(ref long position, long count, long step, int samples, bool loop)
    {
        var length = At(samples);
        if (length == 0) return false;
        var reached = position + (Int128)step * count;
        position = (long)(loop ? reached % length : Int128.Min(reached, length));
        return position < length;
    }
}
