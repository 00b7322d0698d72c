namespace Orvel.Engine;

/// <summary>Plays a <see cref="VideoClip"/>. Preparing, starting and seeking are told in the next frame, never inside the call.</summary>
public sealed partial class VideoPlayer : Behaviour
{
    [Copied] public VideoSourceKind Source;
    [Copied] public VideoClip? Clip;
    [Copied] public string Url = "";
    [Copied] public bool IsLooping;

    /// <summary>Seconds of video a second.</summary>
    [Copied] public float PlaybackSpeed = 1f;

    [Copied] public VideoClockSource ClockSource;

    /// <summary>Off, a slow frame delays the video, which then shows every frame of its own.</summary>
    [Copied] public bool SkipOnDrop = true;

    [Copied] public bool SendsFrameReady;
    [Copied] public VideoOutput Output = new();

    private VideoSet? _set;
    private VideoScreen? _screen;
    private RenderTexture? _ownTexture;
    private AudioSource? _directSource;
    private AudioSource? _heard;
    private double _time;
    private bool _isPrepareDue, _isStartDue, _isSeekDue;

    public event Action? PrepareCompleted;
    public event Action? Started;
    public event Action<long>? FrameReady;
    public event Action? FrameDropped;
    public event Action? SeekCompleted;

    /// <summary>Raised at the end, also when the video then begins anew.</summary>
    public event Action? LoopPointReached;

    public event Action<string>? ErrorReceived;

    public bool IsPrepared => _set is not null && Source == VideoSourceKind.Clip && _set.Clip == Clip;

    public bool IsPlaying { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>The frame that is shown; -1 before the first.</summary>
    public long Frame { get; private set; } = -1;

    /// <summary>What the video is drawn into, from its first frame on.</summary>
    public RenderTexture? Texture { get; private set; }

    /// <summary>Seconds from the start; setting it seeks.</summary>
    public double Time
    {
        get => _time;
        set
        {
            _isSeekDue |= IsPrepared && value != _time;
            _time = Math.Clamp(value, 0.0, Clip?.Length ?? 0f);
        }
    }

    public void Prepare() => _isPrepareDue = true;

    /// <summary>Starts, or goes on after a pause; a video that has ended begins anew.</summary>
    public void Play()
    {
        if (Clip is { } clip && _time >= clip.Length) _time = 0.0;
        _isPrepareDue |= !IsPrepared;
        _isStartDue |= !IsPlaying || !IsPrepared;
        (IsPlaying, IsPaused) = (true, false);
    }

    public void Pause()
    {
        if (!IsPlaying) return;
        (IsPlaying, IsPaused) = (false, true);
        _heard.IfExists()?.Pause();
    }

    /// <summary>Ends the video and lets go of its set; the texture keeps the last picture.</summary>
    public void Stop()
    {
        (IsPlaying, IsPaused, Frame, _time) = (false, false, -1, 0.0);
        _isPrepareDue = _isStartDue = _isSeekDue = false;
        _heard.IfExists()?.Stop();
        _set?.Dispose();
        _screen?.Dispose();
        (_heard, _set, _screen) = (null, null, null);
    }

    protected override void OnFrame()
    {
        if (_isPrepareDue) FinishPreparing();
        if (!IsPrepared) return;
        if (_isSeekDue) FinishSeek();
        if (IsPlaying && _isStartDue) Start();
        else if (IsPlaying) Advance();
    }

    protected override void OnDisable() => Stop();

    protected override void OnDestroy() => _ownTexture.IfExists().Destroy();

    private void FinishPreparing()
    {
        _isPrepareDue = false;
        if (!IsPrepared)
        {
            _set?.Dispose();
            (_set, Frame) = (Source == VideoSourceKind.Clip && Clip.Exists() ? VideoSet.Build(Clip) : null, -1);
        }

        if (_set is not null)
        {
            Guard.Raise(PrepareCompleted);
            return;
        }

        Stop();
        if (Source == VideoSourceKind.Url) Guard.Raise(ErrorReceived, $"Files of encoded video aren't played: \"{Url}\".");
        else if (Clip.Exists()) Guard.Raise(ErrorReceived, $"The video \"{Clip.Name}\" has no set with a camera at \"{Clip.SetPath}\".");
    }

    private void FinishSeek()
    {
        _isSeekDue = false;
        if (_heard.Exists()) _heard.Time = (float)_time;
        Show();
        Guard.Raise(SeekCompleted);
    }

    private void Start()
    {
        _isStartDue = false;
        PlaySound();
        Guard.Raise(Started);
        Show();
    }

    private void Advance()
    {
        var clip = Clip!;
        var step = (ClockSource == VideoClockSource.GameClock ? Clock.Delta : Clock.UnscaledDelta) * PlaybackSpeed;
        _time += SkipOnDrop ? step : MathF.Min(step, 1f / clip.FrameRate);
        var hasEnded = _time >= clip.Length;
        if (hasEnded) (_time, IsPlaying) = IsLooping ? (_time % clip.Length, true) : (clip.Length, false);
        else if (FrameAt(_time) > Frame + 1) Guard.Raise(FrameDropped);
        if (hasEnded && IsLooping) PlaySound();
        Show();
        if (hasEnded) Guard.Raise(LoopPointReached);
    }

    private long FrameAt(double time) => (long)(time * Clip!.FrameRate);

    // A listener may have stopped the video just now.
    private void Show()
    {
        if (!IsPrepared || FrameAt(_time) == Frame) return;
        Frame = FrameAt(_time);
        Texture = Output.RenderMode == VideoOutputRenderMode.RenderTexture && Output.Texture.Exists() ? Output.Texture : OwnTexture(Clip!);
        _set!.Draw((float)_time, Texture);
        if (Output.RenderMode == VideoOutputRenderMode.MaterialTexture) Output.Renderer.IfExists()?.Material?.SetTexture(Output.MaterialProperty, Texture);
        else if (Output.RenderMode != VideoOutputRenderMode.RenderTexture && Output.Camera.Exists())
            (_screen ??= new VideoScreen()).Show(Texture, Output.Camera, Output.RenderMode == VideoOutputRenderMode.CameraNearClip, Output.CameraAlpha, Output.FitMode);
        if (SendsFrameReady) Guard.Raise(FrameReady, Frame);
    }

    private RenderTexture OwnTexture(VideoClip clip)
    {
        if (_ownTexture.Exists() && (_ownTexture.Width, _ownTexture.Height) == (clip.Width, clip.Height)) return _ownTexture;
        _ownTexture.IfExists().Destroy();
        return _ownTexture = new RenderTexture(clip.Width, clip.Height);
    }

    private void PlaySound()
    {
        var tracks = Clip!.AudioTracks;
        if (Output.AudioRouting == VideoAudioRouting.None || Output.AudioTrack >= tracks.Count) return;
        _heard = Output.AudioRouting == VideoAudioRouting.Direct ? _directSource ??= SceneObject.Add<AudioSource>() : Output.AudioSource.IfExists();
        if (_heard is null) return;
        if (_heard == _directSource) _heard.Volume = Output.DirectVolume;
        (_heard.Clip, _heard.Pitch) = (tracks[Output.AudioTrack].Clip, PlaybackSpeed);
        _heard.Play();
        _heard.Time = (float)_time;
    }
}
