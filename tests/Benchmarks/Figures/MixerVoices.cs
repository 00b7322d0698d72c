namespace Orvel.Benchmarks;

/// <summary>A second of sound from 32 looping voices, each with its own pitch and pan.</summary>
internal sealed class MixerVoices() : Figure("mixer-32-voices", "ms")
{
    private const int BlocksPerSecond = 100;

    public override double Measure()
    {
        using var engine = new GameEngine(new EngineOptions { FixedStep = 1f / BlocksPerSecond });
        var speaker = new SceneObject("Speaker");
        var clip = new AudioClip("Hum", MakeHum());
        for (var i = 0; i < 32; i++)
        {
            var source = speaker.Add<AudioSource>();
            source.Clip = clip;
            source.Loop = true;
            source.Pitch = 0.5f + i * 0.05f;
            source.Pan = i / 16f - 1f;
            source.Play();
        }

        var output = new Listener();
        engine.Sound.Connect(output);
        engine.Step(1f / BlocksPerSecond);
        return Time(50, output.RenderSecond);
    }

    private static float[] MakeHum()
    {
        var samples = new float[SoundSystem.SampleRate];
        for (var i = 0; i < samples.Length; i++) samples[i] = 0.02f * MathF.Sin(MathF.Tau * 110f * i / SoundSystem.SampleRate);
        return samples;
    }

    private sealed class Listener : ISoundOutput
    {
        private readonly float[] _block = new float[2 * SoundSystem.SampleRate / BlocksPerSecond];
        private Mixer? _mixer;

        public bool HasOwnClock => false;

        public void Listen(Mixer? mixer) => _mixer = mixer;

        public void Follow(long clock)
        {
        }

        public void RenderSecond()
        {
            for (var i = 0; i < BlocksPerSecond; i++) _mixer!.Render(_block);
        }

        public void Dispose()
        {
        }
    }
}
