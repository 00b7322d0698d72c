namespace Orvel.Engine;

/// <summary>How the volume of a source with a place falls with its distance.</summary>
public enum VolumeRolloff
{
    /// <summary>Halves each time the distance doubles, as in the open.</summary>
    Logarithmic,

    /// <summary>Falls evenly to nothing at the largest distance.</summary>
    Linear,
}

/// <summary>
/// Plays a clip, and others layered over it. A source that waits for its start counts as playing; a paused one doesn't and keeps its position;
/// one that is finished stands at 0.
/// </summary>
public sealed partial class AudioSource : Behaviour
{
    private readonly List<Playback> _layers = [];
    private AudioClip? _clip;
    private Playback? _own;
    private int _place;
    private long _end = long.MaxValue;
    private float _volume = 1f;

    /// <summary>What <see cref="Play"/> plays; another clip ends the one that plays, but not the layered ones.</summary>
    [Copied]
    public AudioClip? Clip
    {
        get => _clip.Exists() ? _clip : null;
        set
        {
            if (_clip == value) return;
            EndOwn();
            _clip = value;
        }
    }

    /// <summary>0 to 1.</summary>
    [Copied]
    public float Volume
    {
        get => _volume;
        set => _volume = value > 0f ? MathF.Min(value, 1f) : 0f;
    }

    /// <summary>Silent, while everything goes on.</summary>
    [Copied] public bool Mute { get; set; }

    /// <summary>Goes on from the start at the clip's end.</summary>
    [Copied] public bool Loop { get; set; }

    /// <summary>The speed of the clip; 1 is as recorded, 2 an octave higher.</summary>
    [Copied] public float Pitch { get; set; } = 1f;

    /// <summary>-1 is left, 1 is right.</summary>
    [Copied] public float Pan { get; set; }

    /// <summary>Plays each time the source is enabled.</summary>
    [Copied] public bool PlaysOnEnable { get; set; }

    /// <summary>The mixer group that it plays through.</summary>
    [Copied] public MixerGroup? Group { get; set; }

    /// <summary>0 is heard alike everywhere, 1 wholly from the object's place.</summary>
    [Copied] public float SpatialBlend { get; set; }

    [Copied] public VolumeRolloff Rolloff { get; set; }

    /// <summary>Nearer than this, in world units, it gets no louder.</summary>
    [Copied] public float MinDistance { get; set; } = 1f;

    /// <summary>Farther than this, in world units, it gets no quieter.</summary>
    [Copied] public float MaxDistance { get; set; } = 500f;

    public bool IsPlaying
    {
        get
        {
            if (_own is { IsPaused: false }) return true;
            foreach (var layer in _layers)
                if (!layer.IsPaused) return true;
            return false;
        }
    }

    /// <summary>The position in the clip in samples; can be set before and while it plays.</summary>
    public int TimeSamples
    {
        get => _own?.Sample ?? _place;
        set
        {
            var sample = Math.Clamp(value, 0, Math.Max((Clip?.Samples ?? 0) - 1, 0));
            if (_own is null) _place = sample;
            else Sound.Seek(_own, sample);
        }
    }

    /// <summary>The position in the clip in seconds.</summary>
    public float Time
    {
        get => Clip is { } clip ? (float)((double)TimeSamples / clip.Frequency) : 0f;
        set => TimeSamples = Clip is { } clip ? (int)Math.Clamp(Math.Round((double)value * clip.Frequency), 0.0, int.MaxValue) : 0;
    }

    /// <summary>Starts the clip at the position that was set, goes on with a paused one, and starts a playing one again.</summary>
    public void Play()
    {
        if (_own is { IsPaused: true }) Unpause();
        else Begin(Sound.Samples, false);
    }

    /// <summary>Starts the clip in so many seconds, counted from the same sample as every other start of this frame.</summary>
    public void PlayDelayed(float seconds) => Begin(Sound.Samples + SoundSystem.ToSamples(Math.Max(seconds, 0f)), false);

    /// <summary>Starts the clip at a time of <see cref="SoundSystem.Time"/>, exact to the sample; at once when it has passed.</summary>
    public void PlayScheduled(double time) => Begin(Math.Max(SoundSystem.ToSamples(time), Sound.Samples), true);

    /// <summary>Ends the clip at a time of <see cref="SoundSystem.Time"/>; may change while it plays and holds until it has ended.</summary>
    public void SetScheduledEnd(double time)
    {
        _end = SoundSystem.ToSamples(time);
        if (_own is not null) _own.End = _end;
    }

    /// <summary>Plays a clip once over whatever else plays here, at a part of the source's volume.</summary>
    public void PlayOneShot(AudioClip? clip, float volume = 1f)
    {
        if (!clip.Exists() || !IsActiveAndEnabled) return;
        var layer = Sound.Take();
        layer.BeginLayer(this, clip, volume);
        layer.StartAt(Sound.Samples, false);
        _layers.Add(layer);
    }

    public void Pause()
    {
        _own?.Pause(Sound.Samples);
        foreach (var layer in _layers) layer.Pause(Sound.Samples);
    }

    /// <summary>Goes on with what was paused; a source that was not paused stays as it is.</summary>
    public void Unpause()
    {
        _own?.Resume(Sound.Samples);
        foreach (var layer in _layers) layer.Resume(Sound.Samples);
    }

    /// <summary>Ends everything that plays here and goes back to the clip's start.</summary>
    public void Stop()
    {
        EndOwn();
        foreach (var layer in _layers) Sound.End(layer);
        _layers.Clear();
    }

    protected override void OnEnable()
    {
        if (PlaysOnEnable) Play();
    }

    protected override void OnDisable() => Stop();

    /// <summary>Hears from the sound system that one of its sounds is over.</summary>
    internal void Forget(Playback ended)
    {
        if (ended == _own) Rewind();
        else _layers.Remove(ended);
    }

    private void Begin(long start, bool isFixed)
    {
        if (Clip is not { } clip || !IsActiveAndEnabled) return;
        var place = _own is null || _own.Start > Sound.Samples ? TimeSamples : 0;
        var end = _own is null ? _end : long.MaxValue;
        EndOwn();
        _own = Sound.Take();
        _own.BeginClip(this, clip, place);
        _own.StartAt(start, isFixed);
        _own.End = _end = end;
    }

    private void EndOwn()
    {
        if (_own is not null) Sound.End(_own);
        Rewind();
    }

    private void Rewind()
    {
        _own = null;
        _place = 0;
        _end = long.MaxValue;
    }
}
