namespace Orvel.Engine;

/// <summary>What moves a <see cref="SequencePlayer"/> on.</summary>
public enum SequenceClock
{
    /// <summary>Game time.</summary>
    Game,

    /// <summary>Time that the time scale doesn't touch.</summary>
    Unscaled,

    /// <summary>Only code that sets the time and asks for the moment.</summary>
    Manual,
}

/// <summary>Plays one clip as a show: by a clock, or by hand to any moment. What the clip doesn't write is left alone.</summary>
public sealed partial class SequencePlayer : MotionPlayer
{
    /// <summary>The show.</summary>
    [Copied] public AnimationClip? Clip;

    [Copied] public SequenceClock Clock;

    /// <summary>Clip seconds a second.</summary>
    [Copied] public float Speed = 1f;

    /// <summary>What follows the end; by default what the clip says.</summary>
    [Copied] public WrapMode Wrap;

    /// <summary>Where <see cref="Play()"/> begins, in seconds, unless a <see cref="Time"/> was set.</summary>
    [Copied] public float StartTime;

    /// <summary>Plays when the object first comes alive.</summary>
    [Copied] public bool PlaysAtStart;

    private readonly ClipRun _run = new();
    private float? _jump;
    private bool _isPaused;

    /// <summary>Raised when the show begins.</summary>
    [Copied] public event Action? Started;

    /// <summary>Raised each time that the show comes to its end, also when it then begins anew.</summary>
    [Copied] public event Action? ReachedEnd;

    /// <summary>Raised when the show stops, by itself or by order.</summary>
    [Copied] public event Action? Stopped;

    /// <summary>True from the start until the show stops; a held end still plays, a pause doesn't.</summary>
    public bool IsPlaying { get; private set; }

    public float Length => Clip?.Length ?? 0f;

    /// <summary>True when the show begins anew at its end.</summary>
    public bool Loops => WrapNow == WrapMode.Loop;

    private WrapMode WrapNow => Wrap == WrapMode.Default && Clip is { } clip ? clip.Wrap : Wrap;

    /// <summary>The moment of the show, in seconds. A new one is seen in the next frame, or at once with <see cref="Evaluate"/>.</summary>
    public float Time
    {
        get => _jump ?? (float)_run.Time;
        set => _jump = Math.Clamp(value, 0f, Length);
    }

    /// <summary>Begins the show, or goes on after a pause.</summary>
    public void Play()
    {
        if (IsPlaying) return;
        IsPlaying = true;
        var goesOn = _isPaused;
        _isPaused = false;
        if (goesOn) return;
        _run.Begin(Clip, _jump ?? StartTime);
        _jump = null;
        Guard.Raise(Started);
    }

    /// <summary>Begins another show.</summary>
    public void Play(AnimationClip clip)
    {
        Stop();
        Clip = clip;
        Play();
    }

    public void Pause()
    {
        _isPaused |= IsPlaying;
        IsPlaying = false;
    }

    /// <summary>Ends the show. All parts stay as they are; the time goes back to 0.</summary>
    public void Stop()
    {
        var isOn = IsPlaying || _isPaused;
        IsPlaying = false;
        _isPaused = false;
        _jump = null;
        _run.Seek(0f);
        if (isOn) Guard.Raise(Stopped);
    }

    /// <summary>Shows the moment at once. While the show plays, events on the way there from the last moment are raised.</summary>
    public void Evaluate()
    {
        if (Clip is not { } clip) return;
        if (_run.Clip != clip) _run.Begin(clip);
        if (_jump is { } moment) GoTo(moment);
        Parts.Pose(Parts.Bind(clip), (float)_run.Time);
    }

    protected override void OnCreate()
    {
        if (PlaysAtStart) Play();
    }

    internal override void Advance()
    {
        if (!IsPlaying || Clock == SequenceClock.Manual || Clip is not { } clip) return;
        if (_jump is { } moment) _run.Seek(moment);
        _jump = null;
        var left = Clock == SequenceClock.Game ? Doors.Clock.Delta : Doors.Clock.UnscaledDelta;
        while (IsPlaying && _run.Clip == clip && Step(ref left))
        {
        }

        Evaluate();
    }

    private void GoTo(float moment)
    {
        _jump = null;
        var left = moment - (float)_run.Time;
        if (!IsPlaying || left < 0f) _run.Seek(moment);
        else
            while (IsPlaying && _jump is null && _run.Step(ref left, 1f, WrapMode.Once, SceneObject))
            {
            }
    }

    private bool Step(ref float seconds)
    {
        var rounds = _run.Rounds;
        var hadEnded = _run.HasEnded;
        var goesOn = _run.Step(ref seconds, Speed, Wrap, SceneObject);
        if (_run.Rounds == rounds && _run.HasEnded == hadEnded) return goesOn;
        var ends = _run.HasEnded && WrapNow != WrapMode.ClampForever;
        if (ends) IsPlaying = false;
        Guard.Raise(ReachedEnd);
        if (ends && !IsPlaying) Guard.Raise(Stopped);
        return goesOn;
    }
}
