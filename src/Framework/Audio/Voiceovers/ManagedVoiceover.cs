namespace Orvel.Audio.Voiceovers;

/// <summary>
/// One request to say something. It plays a copy of the resource that was asked for, and hands that copy to its callbacks. Requests for equal
/// resources are equal.
/// </summary>
public sealed class ManagedVoiceover(VoiceoverResource resource) : IEquatable<ManagedVoiceover>
{
    public Action<VoiceoverResource>? OnEnd;
    public Action<VoiceoverResource>? OnInterrupt;
    public Action<VoiceoverResource>? OnPause;
    public Action<VoiceoverResource>? OnResume;
    public Action<VoiceoverResource>? OnStart;
    public Action<VoiceoverResource>? OnIgnore;

    public VoiceoverResource Resource { get; } = resource;

    public AudioSource? AudioSource { get; internal set; }

    /// <summary>Seconds that it has waited, has been barred, and has played.</summary>
    public float DelayTime { get; internal set; }

    public float DisableTime { get; internal set; }

    public float PlaybackTime { get; internal set; }

    /// <summary>True for a sequence from its second line to its end, when the first one was heard.</summary>
    internal bool IsUnderWay { get; set; }

    /// <summary>Seconds of the line that started last; noted then, since finding a clip is too much for each frame.</summary>
    public float PlaybackDuration { get; internal set; }

    public bool IsForced => Resource.IsForced;

    public float DelayDuration => Resource.DelayDuration;

    public float DisableDuration => Resource.DisableDuration;

    public float PostPlaybackDelayDuration => Resource.PostPlaybackDelayDuration;

    public bool IsPlaying => AudioSource.Exists() && AudioSource.IsPlaying;

    public bool Equals(ManagedVoiceover? other) => other is not null && Resource == other.Resource;

    public override bool Equals(object? other) => Equals(other as ManagedVoiceover);

    public override int GetHashCode() => Resource.GetHashCode();

    /// <summary>Plays the clip by the sound clock, to the sample; the manager doesn't hear of it.</summary>
    public void Play()
    {
        if (!AudioSource.Exists() || Resource.AudioClip is not { } clip) return;
        AudioSource.Clip = clip;
        AudioSource.Volume = AudioManager.IsInstanceNull || AudioManager.Instance!.IsVOEnabled ? 1f : 0f;
        AudioSource.PlayScheduled(Sound.Time + (1.0 / SoundSystem.SampleRate));
        ScheduleEnd();
    }

    public void Stop() => AudioSource.IfExists()?.Stop();

    public void Pause()
    {
        if (!AudioSource.Exists()) return;
        AudioSource.Pause();
        ScheduleEnd(double.MaxValue);
        OnPaused();
    }

    public void Resume()
    {
        if (!AudioSource.Exists()) return;
        AudioSource.Unpause();
        ScheduleEnd();
        OnResumed();
    }

    public void Reset() => DelayTime = DisableTime = PlaybackTime = 0f;

    /// <summary>Releases the copy and forgets the callbacks.</summary>
    public void Destroy()
    {
        Resource.Destroy();
        ClearCallbacks();
    }

    public void ClearCallbacks() => OnEnd = OnInterrupt = OnPause = OnResume = OnStart = OnIgnore = null;

    public void OnStarted()
    {
        Guard.Raise(OnStart, Resource);
        Resource.OnStarted();
    }

    public void OnEnded()
    {
        Guard.Raise(OnEnd, Resource);
        Resource.OnEnded();
    }

    public void OnInterrupted() => Guard.Raise(OnInterrupt, Resource);

    public void OnIgnored() => Guard.Raise(OnIgnore, Resource);

    public void OnPaused() => Guard.Raise(OnPause, Resource);

    public void OnResumed() => Guard.Raise(OnResume, Resource);

    /// <summary>Ends the sound at a time of the sound clock, or with its clip.</summary>
    private void ScheduleEnd(double time = 0.0)
    {
        if (time <= 0.0 && Resource.AudioClip is { } clip) time = Sound.Time + ((double)(clip.Samples - AudioSource!.TimeSamples) / clip.Frequency);
        AudioSource!.SetScheduledEnd(time);
    }
}
