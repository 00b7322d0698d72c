namespace Orvel.Engine.Tests.Audio;

/// <summary>Base of tests that listen: an object for sources, and clips to play.</summary>
public abstract class SoundTest : EngineTest
{
    protected SoundTest() => Speaker = new SceneObject("Speaker");

    protected SceneObject Speaker { get; }

    protected static float[] Filled(int count, float value)
    {
        var samples = new float[count];
        samples.AsSpan().Fill(value);
        return samples;
    }

    protected static float[] Sine(float frequency, int count, float size)
    {
        var samples = new float[count];
        for (var i = 0; i < count; i++) samples[i] = size * MathF.Sin(MathF.Tau * frequency * i / 48000f);
        return samples;
    }

    protected static float[] Rise(int count)
    {
        var samples = new float[count];
        for (var i = 0; i < count; i++) samples[i] = 0.5f * i / count;
        return samples;
    }

    protected AudioSource Source(AudioClip clip, bool loop = false)
    {
        var source = Speaker.Add<AudioSource>();
        source.Clip = clip;
        source.Loop = loop;
        return source;
    }
}
