using Orvel.Patterns.Singleton;

namespace Orvel.Audio.Voiceovers;

/// <summary>
/// Says lines, one at a time. A request waits for its delay; then it starts, waits in the queue behind the line that is spoken, interrupts it, or is
/// ignored. Ignored lines too are reported as started and ended, so whoever waits for a line goes on.
/// </summary>
public sealed partial class VoiceoverManager : SingletonComponent<VoiceoverManager>
{
    private static readonly PerEngine<Action<ManagedVoiceover>?> s_voiceoverStarted = new(() => null);
    private static readonly PerEngine<Action<ManagedVoiceover>?> s_voiceoverEnded = new(() => null);
    private static readonly PerEngine<Action<ManagedVoiceover>?> s_voiceoverIgnored = new(() => null);

    /// <summary>Requests that live on over several plays: those of collections, and those that are barred for a while.</summary>
    private readonly Dictionary<VoiceoverResource, ManagedVoiceover> _cachedVoiceovers = [];

    private AudioSource? _defaultAudioSource;
    private bool _isEnabled = true;
    private bool _isPausedOnAction;

    public static event Action<ManagedVoiceover>? VoiceoverStarted
    {
        add => s_voiceoverStarted.Value += value;
        remove => s_voiceoverStarted.Value -= value;
    }

    public static event Action<ManagedVoiceover>? VoiceoverEnded
    {
        add => s_voiceoverEnded.Value += value;
        remove => s_voiceoverEnded.Value -= value;
    }

    public static event Action<ManagedVoiceover>? VoiceoverIgnored
    {
        add => s_voiceoverIgnored.Value += value;
        remove => s_voiceoverIgnored.Value -= value;
    }

    /// <summary>Raised when a line has ended and no other waits in the queue any more.</summary>
    public event Action? OnQueueEmpty;

    /// <summary>Off, every line begins and ends within two frames, unheard.</summary>
    public bool IsEnabled
    {
        get => _isEnabled;
        set
        {
            _isEnabled = value;
            if (value) return;
            foreach (var line in _activeVoiceovers) line.Stop();
        }
    }

    public bool IsPaused { get; private set; }

    public bool IsPlaying
    {
        get
        {
            foreach (var line in _activeVoiceovers)
                if (line.IsPlaying) return true;
            return false;
        }
    }

    /// <summary>Asks for a line. One that waits already for its delay isn't asked for twice.</summary>
    public void Play(
        VoiceoverResource? resource, Action<VoiceoverResource>? onStart = null, Action<VoiceoverResource>? onEnd = null,
        Action<VoiceoverResource>? onPause = null, Action<VoiceoverResource>? onResume = null, Action<VoiceoverResource>? onInterrupt = null,
        Action<VoiceoverResource>? onIgnore = null, AudioSource? audioSource = null, string? localeOverride = null)
    {
        if (!resource.Exists()) return;
        var line = RequestFor(resource, audioSource, localeOverride);
        line.OnStart = onStart;
        line.OnEnd = onEnd;
        line.OnPause = onPause;
        line.OnResume = onResume;
        line.OnInterrupt = onInterrupt;
        line.OnIgnore = onIgnore;
        if (!_pendingVoiceovers.Contains(line)) _pendingVoiceovers.Add(line);
        else ReleaseIfUnused(line);
    }

    /// <summary>Holds the line that is spoken and the times of all others. Only <see cref="Resume"/> undoes it.</summary>
    public void Pause()
    {
        IsPaused = true;
        _isPausedOnAction = false;
        foreach (var line in _activeVoiceovers.ToArray()) line.Pause();
    }

    public void Resume()
    {
        IsPaused = false;
        foreach (var line in _activeVoiceovers.ToArray()) line.Resume();
    }

    protected override void Initialize()
    {
        base.Initialize();
        SceneObject.Name = nameof(VoiceoverManager);
        Scenes.Loaded += ForgetCached;
        _defaultAudioSource = AudioManager.Instance?.NarratorAudioSource;
    }

    protected override void OnAppFocus(bool focused) => PauseWithApp(!focused);

    protected override void OnAppPause(bool paused) => PauseWithApp(paused);

    protected override void OnDestroy()
    {
        Scenes.Loaded -= ForgetCached;
        base.OnDestroy();
    }

    private void PauseWithApp(bool isAway)
    {
        // Whoever paused before stays paused when the app comes back.
        if (isAway ? IsPaused : !_isPausedOnAction) return;
        if (isAway) Pause();
        else Resume();
        _isPausedOnAction = isAway;
    }

    private void ForgetCached(Scene scene, bool additive) => ClearCached();

    /// <summary>A collection keeps its request, and with it its place in the list. While it is spoken, who asks again gets one of his own.</summary>
    private ManagedVoiceover RequestFor(VoiceoverResource resource, AudioSource? audioSource, string? localeOverride)
    {
        resource.Reset();
        var isCollection = resource is VoiceoverResourceCollection;
        if (!isCollection || !_cachedVoiceovers.TryGetValue(resource, out var line) || Holds(_activeVoiceovers, line))
        {
            var copy = (VoiceoverResource)resource.Clone();
            copy.Name = resource.Name;
            copy.LocaleOverride = localeOverride ?? "";
            line = new ManagedVoiceover(copy);
            if (isCollection) _cachedVoiceovers.TryAdd(copy, line);
        }

        line.AudioSource = audioSource.IfExists() ?? _defaultAudioSource.IfExists();
        return line;
    }
}
