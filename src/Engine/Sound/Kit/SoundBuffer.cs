namespace Orvel.Engine;

/// <summary>Two channels in which a sound is put together.</summary>
internal sealed class SoundBuffer(int samples)
{
    public float[] Left { get; } = new float[samples];

    public float[] Right { get; } = new float[samples];

    public int Count => Left.Length;

    /// <summary>Adds a part of one channel, placed between left (-1) and right (1); what sticks out at the end is left off.</summary>
    public void Add(ReadOnlySpan<float> part, int at, float volume, float pan)
    {
        var left = volume * MathF.Cos(MathF.Max(pan, 0f) * MathF.PI / 2f);
        var right = volume * MathF.Cos(MathF.Max(-pan, 0f) * MathF.PI / 2f);
        var count = Math.Min(part.Length, Count - at);
        for (var i = 0; i < count; i++)
        {
            Left[at + i] += part[i] * left;
            Right[at + i] += part[i] * right;
        }
    }

    public static int ToSamples(float seconds) => (int)MathF.Round(seconds * SoundSystem.SampleRate);
}
