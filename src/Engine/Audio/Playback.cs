namespace Orvel.Engine;

/// <summary>
/// One sound in progress as the main thread counts it: where it stands at the frame's sample of the sound clock. The mixer follows it.
/// </summary>
internal sealed class Playback
{
    private long _position;

    public AudioSource Source { get; private set; } = null!;

    public AudioClip Clip { get; private set; } = null!;

    /// <summary>True for a sound that is layered over the source's own clip.</summary>
    public bool IsLayer { get; private set; }

    /// <summary>The part of the source's volume at which it plays.</summary>
    public float Scale { get; private set; }

    /// <summary>What this start's own variation makes of the pitch.</summary>
    public float Bend { get; private set; }

    /// <summary>The place in the clip; see <see cref="Playhead"/>.</summary>
    public long Position => _position;

    /// <summary>The sample of the sound clock at which it begins, or began.</summary>
    public long Start { get; private set; }

    /// <summary>True when the start was asked for by the clock; else it is counted from the frame in which it was asked for.</summary>
    public bool StartIsFixed { get; private set; }

    /// <summary>The sample of the sound clock at which it is cut off.</summary>
    public long End { get; set; }

    public bool IsPaused { get; private set; }

    /// <summary>How it is played since the last frame.</summary>
    public Tone Tone { get; set; }

    /// <summary>Its place in the mixer; null while it is not heard.</summary>
    public Voice? Voice { get; set; }

    public int Sample => (int)(Position >> Playhead.Shift);

    public void BeginClip(AudioSource source, AudioClip clip, int sample)
    {
        Source = source;
        Clip = clip;
        Scale = 1f;
        IsLayer = false;
        _position = Playhead.At(sample);
        End = long.MaxValue;
        IsPaused = false;
        Voice = null;
        Bend = clip.Variation > 0f ? MathF.Pow(2f, Randoms.Effects.Range(-clip.Variation, clip.Variation) / 12f) : 1f;
    }

    public void BeginLayer(AudioSource source, AudioClip clip, float scale)
    {
        BeginClip(source, clip, 0);
        Scale = scale;
        IsLayer = true;
    }

    /// <summary>Lets go of source and clip, until it is used for the next sound.</summary>
    public void Clear()
    {
        Source = null!;
        Clip = null!;
    }

    public void StartAt(long start, bool isFixed)
    {
        Start = start;
        StartIsFixed = isFixed;
    }

    public void Seek(int sample) => _position = Playhead.At(sample);

    /// <summary>Stands still; what is left of a wait for the start is kept.</summary>
    public void Pause(long now)
    {
        if (IsPaused) return;
        IsPaused = true;
        Start -= now;
    }

    public void Resume(long now)
    {
        if (!IsPaused) return;
        IsPaused = false;
        StartAt(now + Math.Max(Start, 0), false);
    }

    /// <summary>Moves on from one frame's sample to the next; false when the sound is over.</summary>
    public bool Advance(long from, long now)
    {
        if (now >= End) return false;
        if (IsPaused || now <= Start) return true;
        return Playhead.Move(ref _position, now - Math.Max(from, Start), Tone.Step, Clip.Samples, Tone.Loop);
    }
}
