namespace Orvel.Engine.Tests.Sound;

/// <summary>What is heard, sample by sample on the mixer's clock.</summary>
public sealed class MixerTests : EngineTest
{
    private readonly SceneObject _speaker;
    private readonly SoundRecording _heard;

    public MixerTests()
    {
        _speaker = new SceneObject("Speaker");
        _heard = Doors.Sound.Record();
        Frames(1);
        Start = (int)Doors.Sound.Samples;
    }

    /// <summary>The sample for which the first orders count.</summary>
    private int Start { get; }

    [Fact]
    public void Starts_are_exact_to_the_sample()
    {
        var tick = new AudioClip("Tick", [0.1f]);
        Source(tick).Play();
        Source(tick).Play();
        Source(tick).PlayDelayed(100f / 48000f);
        Source(tick).PlayScheduled(Doors.Sound.Time + 1501.0 / 48000.0);
        Frames(4);
        Assert.Equal([(Start, 0.2f), (Start + 100, 0.1f), (Start + 1501, 0.1f)], Ticks());
    }

    [Fact]
    public void A_sound_falls_silent_at_its_scheduled_end_also_when_it_changes()
    {
        var source = Source(new AudioClip("Tone", Filled(48000, 0.1f)));
        source.Play();
        source.SetScheduledEnd(Doors.Sound.Time + 5000.0 / 48000.0);
        Frames(1);
        source.SetScheduledEnd(Doors.Sound.Time + 2000.0 / 48000.0);
        Frames(8);
        Assert.Equal(Start + 960 + 2000 - 1, LastHeard(), 1.0);
    }

    [Fact]
    public void One_clip_follows_another_without_a_gap()
    {
        var begin = new AudioClip("Begin", Filled(1111, 0.1f));
        Source(begin).Play();
        Source(new AudioClip("Loop", Filled(500, 0.1f)), loop: true).PlayDelayed(begin.Length);
        Frames(5);
        for (var i = Start; i < Start + 4 * 960; i++) Assert.Equal(0.1f, _heard.Samples[2 * i], 1e-5f);
    }

    // A sine of 100 Hz never moves faster than this between two samples; a click does.
    [Theory]
    [InlineData("loop")]
    [InlineData("volume")]
    [InlineData("mute")]
    [InlineData("stop")]
    [InlineData("pause")]
    [InlineData("seek")]
    [InlineData("end")]
    [InlineData("pan")]
    [InlineData("filter")]
    public void Nothing_clicks(string change)
    {
        var source = Source(new AudioClip("Hum", Sine(100f, 4800, 0.3f)), loop: true);
        var filter = _speaker.Add<AudioLowPassFilter>();
        filter.Enabled = false;
        source.Play();
        Frames(3);
        Change(source, filter, change);
        Frames(2);
        source.Unpause();
        source.Mute = false;
        filter.Enabled = false;
        Frames(8);
        var steepest = 0f;
        for (var i = Start; i < _heard.Samples.Count / 2; i++)
            steepest = MathF.Max(steepest, MathF.Abs(_heard.Samples[2 * i] - _heard.Samples[2 * i - 2]));
        Assert.InRange(steepest, 0.003f, 0.3f * MathF.Tau * 100f / 48000f * 1.6f);
    }

    [Fact]
    public void However_much_plays_no_peak_passes_the_ceiling()
    {
        for (var i = 0; i < 40; i++)
        {
            var source = Source(new AudioClip("Loud", Sine(80f + 37f * i, 48000, 1f)), loop: true);
            source.PlayDelayed(i * 0.013f);
        }

        Frames(50);
        var peak = 0f;
        foreach (var sample in _heard.Samples) peak = MathF.Max(peak, MathF.Abs(sample));
        Assert.InRange(peak, 0.6f, 0.7079f);
    }

    [Theory]
    [InlineData(-1f, 0.1f, 0f)]
    [InlineData(0f, 0.1f, 0.1f)]
    [InlineData(0.5f, 0.0707f, 0.1f)]
    public void Pan_leaves_the_near_side_as_loud_as_it_was(float pan, float left, float right)
    {
        var source = Source(new AudioClip("Tone", Filled(9600, 0.1f)));
        source.Pan = pan;
        source.Play();
        Frames(3);
        Assert.Equal((left, right), (MathF.Round(_heard.Samples[^2], 4), MathF.Round(_heard.Samples[^1], 4)));
    }

    [Fact]
    public void A_source_with_a_place_is_heard_from_there()
    {
        new SceneObject("Ears").Add<AudioListener>();
        var source = Source(new AudioClip("Tone", Filled(48000, 0.4f)));
        source.SpatialBlend = 1f;
        _speaker.Transform.Position = new Vector3(4f, 0f, 0f);
        source.Play();
        Frames(3);
        var (left, right) = (_heard.Samples[^2], _heard.Samples[^1]);
        Assert.Equal(0.1f, right, 0.001f);
        Assert.InRange(left, 0.01f, 0.05f);
        _speaker.Transform.Position = new Vector3(0f, 0f, 8f);
        Frames(3);
        Assert.Equal((0.05f, 0.05f), (MathF.Round(_heard.Samples[^2], 3), MathF.Round(_heard.Samples[^1], 3)));
    }

    [Fact]
    public void Groups_blend_from_one_setting_to_another()
    {
        var mixer = DataAsset.Create<AudioMixer>();
        var group = mixer.AddGroup("Engines", mixer.AddGroup("All"));
        mixer.AddSnapshot("Default");
        mixer.AddSnapshot("RaceStart", new GroupSetting("Engines", 0.5f), new GroupSetting("All", 0.5f, 300f));
        var source = Source(new AudioClip("Tone", Sine(3000f, 48000, 0.4f)), loop: true);
        source.Group = group;
        source.Play();
        mixer.FindSnapshot("RaceStart")!.TransitionTo(0.2f);
        Frames(6);
        Assert.Equal(0.75f, group.Volume, 0.05f);
        Frames(10);
        Assert.InRange(LoudestOfLastFrame(), 0.0001f, 0.01f);
        mixer.FindSnapshot("Default")!.TransitionTo(0f);
        Frames(5);
        Assert.Equal(0.4f, LoudestOfLastFrame(), 0.01f);
    }

    [Fact]
    public void A_component_can_work_on_the_samples_of_its_object_or_on_all()
    {
        _speaker.Add<Halver>();
        var ears = new SceneObject("Ears");
        ears.Add<AudioListener>();
        Source(new AudioClip("Tone", Filled(48000, 0.4f))).Play();
        Frames(3);
        Assert.Equal((0.2f, 0.4f), (_heard.Samples[^2], _heard.Samples[^1]));
        ears.Add<Halver>();
        Frames(3);
        Assert.Equal((0.1f, 0.4f), (_heard.Samples[^2], _heard.Samples[^1]));
    }

    [Fact]
    public void A_mixer_that_is_connected_later_takes_up_what_plays()
    {
        Doors.Sound.FollowsFrames = true;
        Source(new AudioClip("Rise", Rise(48000))).Play();
        Frames(10);
        Doors.Sound.FollowsFrames = false;
        var from = _heard.Samples.Count;
        Frames(5);
        Assert.Equal(Rise(48000)[9600 + 1000], _heard.Samples[from + 2 * 1000], 1e-5f);
    }

    [Fact]
    public void Time_goes_on_when_the_device_dies_and_it_is_heard_again_when_it_comes_back()
    {
        var device = new Nowhere { HasOwnClock = true };
        Doors.Sound.Connect(device);
        var source = Source(new AudioClip("Hum", Sine(100f, 4800, 0.3f)), loop: true);
        source.Play();
        RunWith(device, 50, 960);
        var alive = Doors.Sound.Time;
        RunWith(device, 100, 0);
        Assert.InRange(Doors.Sound.Time - alive, 1.2, 2.1);
        Assert.Equal(0f, device.Loudest);
        RunWith(device, 50, 960);
        Assert.Equal(0.3f, device.Loudest, 0.02f);
    }

    private void RunWith(Nowhere device, int frames, int samples)
    {
        for (var i = 0; i < frames; i++)
        {
            device.Ask(samples);
            Frames(1);
        }
    }

    [Fact]
    public void A_sound_that_varies_never_plays_twice_alike()
    {
        var source = Source(new AudioClip("Pop", Filled(48000, 0.1f)) { Variation = 1f });
        var places = new HashSet<int>();
        for (var i = 0; i < 5; i++)
        {
            source.Play();
            Frames(10);
            places.Add(source.TimeSamples);
            Assert.InRange(source.TimeSamples, 9600 / 1.06f, 9600 * 1.06f);
        }

        Assert.Equal(5, places.Count);
    }

    [Fact]
    public void Steady_frames_allocate_nothing()
    {
        Doors.Sound.Connect(new Nowhere());
        for (var i = 0; i < 40; i++) Source(new AudioClip("Hum", Sine(100f, 4800, 0.3f)), loop: true).Play();
        var fading = _speaker.GetInChildren<AudioSource>()!;
        FadeAndLayer(fading);
        var before = GC.GetAllocatedBytesForCurrentThread();
        FadeAndLayer(fading);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    private void FadeAndLayer(AudioSource source)
    {
        for (var i = 0; i < 50; i++)
        {
            source.Volume = i * 0.01f;
            source.PlayOneShot(source.Clip);
            Frames(1);
        }
    }

    private static void Change(AudioSource source, AudioLowPassFilter filter, string change)
    {
        switch (change)
        {
            case "volume": source.Volume = 0.2f; break;
            case "mute": source.Mute = true; break;
            case "stop": source.Stop(); break;
            case "pause": source.Pause(); break;
            case "seek": source.TimeSamples = 1234; break;
            case "end": source.SetScheduledEnd(Doors.Sound.Time + 0.0321); break;
            case "pan": source.Pan = 1f; break;
            case "filter": filter.Enabled = true; break;
        }
    }

    private static float[] Filled(int count, float value)
    {
        var samples = new float[count];
        samples.AsSpan().Fill(value);
        return samples;
    }

    private static float[] Sine(float frequency, int count, float size)
    {
        var samples = new float[count];
        for (var i = 0; i < count; i++) samples[i] = size * MathF.Sin(MathF.Tau * frequency * i / 48000f);
        return samples;
    }

    private static float[] Rise(int count)
    {
        var samples = new float[count];
        for (var i = 0; i < count; i++) samples[i] = 0.5f * i / count;
        return samples;
    }

    private AudioSource Source(AudioClip clip, bool loop = false)
    {
        var source = _speaker.Add<AudioSource>();
        source.Clip = clip;
        source.Loop = loop;
        return source;
    }

    private List<(int At, float Value)> Ticks()
    {
        var ticks = new List<(int, float)>();
        for (var i = 0; i < _heard.Samples.Count / 2; i++)
            if (_heard.Samples[2 * i] != 0f) ticks.Add((i, MathF.Round(_heard.Samples[2 * i], 4)));
        return ticks;
    }

    private int LastHeard()
    {
        var at = _heard.Samples.Count / 2 - 1;
        while (at > 0 && MathF.Abs(_heard.Samples[2 * at]) < 1e-6f) at--;
        return at;
    }

    private float LoudestOfLastFrame()
    {
        var loudest = 0f;
        for (var i = _heard.Samples.Count - 1920; i < _heard.Samples.Count; i++) loudest = MathF.Max(loudest, MathF.Abs(_heard.Samples[i]));
        return loudest;
    }

    /// <summary>Halves the left channel.</summary>
    private sealed class Halver : Component, ISampleFilter
    {
        public void Filter(Span<float> samples, int channels)
        {
            for (var i = 0; i < samples.Length; i += channels) samples[i] *= 0.5f;
        }
    }

    private sealed class Nowhere : ISoundOutput
    {
        private readonly float[] _block = new float[2048];
        private Mixer? _mixer;

        public bool HasOwnClock { get; init; }

        /// <summary>The loudest sample of the last block.</summary>
        public float Loudest { get; private set; }

        public void Listen(Mixer? mixer) => _mixer = mixer;

        public void Ask(int samples)
        {
            Loudest = 0f;
            if (samples == 0) return;
            _mixer!.Render(_block.AsSpan(0, 2 * samples));
            foreach (var sample in _block.AsSpan(0, 2 * samples)) Loudest = MathF.Max(Loudest, MathF.Abs(sample));
        }

        public void Follow(long clock)
        {
            if (!HasOwnClock && _mixer is not null && clock > _mixer.Clock) _mixer.Render(_block.AsSpan(0, 2 * (int)(clock - _mixer.Clock)));
        }

        public void Dispose()
        {
        }
    }
}
