namespace Orvel.Audio;

// Two sources take turns: one fades in while the other fades out.
public sealed partial class AudioManager
{
    private float _musicVolume = 1f;
    private float _customMusicVolume = 1f;
    private bool _isPlayingCustomMusicVolume;

    /// <summary>Only notes the state; <see cref="PauseMusic"/> and <see cref="PlayMusic()"/> pause and resume.</summary>
    public bool MusicPaused { get; set; }

    /// <summary>The source that plays; the first one when none does.</summary>
    public AudioSource PlayingMusicAudioSource => MusicAudioSource2.IsPlaying ? MusicAudioSource2 : MusicAudioSource1;

    public AudioClip? PlayingMusicClip => PlayingMusicAudioSource.Clip;

    public string PlayingMusicClipName => PlayingMusicClip?.Name ?? "";

    public bool IsPlayingMusic => MusicAudioSource1.IsPlaying || MusicAudioSource2.IsPlaying;

    /// <summary>The volume that music has, or has again when it is heard again.</summary>
    private float FullMusicVolume => _isPlayingCustomMusicVolume ? _customMusicVolume : _musicVolume;

    /// <summary>Plays music from "Audio/Music/", or from the path itself. Nothing happens when it isn't there.</summary>
    public void PlayMusic(string path) => PlayMusic(path, true, _musicVolume);

    public void PlayMusic(string path, float volume) => PlayMusic(path, true, volume);

    public void PlayMusic(string path, bool crossFade) => PlayMusic(path, crossFade, _musicVolume);

    public void PlayMusic(string path, bool crossFade, float volume) => PlayMusic(FindMusic(path), crossFade, volume, false);

    public void PlayMusic(AudioClip? audioClip) => PlayMusic(audioClip, true, _musicVolume, false);

    public void PlayMusic(AudioClip? audioClip, bool crossFade) => PlayMusic(audioClip, crossFade, _musicVolume, false);

    public void PlayMusic(AudioClip? audioClip, float volume) => PlayMusic(audioClip, true, volume, false);

    /// <summary>Plays music unless it plays already. While music is paused, it waits for the resume.</summary>
    public void PlayMusic(AudioClip? audioClip, bool crossFade, float volume, bool playOneShot, int timeSamples = 0)
    {
        if (!audioClip.Exists()) return;
        _isPlayingCustomMusicVolume = volume != _musicVolume;
        if (_isPlayingCustomMusicVolume) _customMusicVolume = volume;
        if (IsStaying(MusicAudioSource1, audioClip) || IsStaying(MusicAudioSource2, audioClip)) return;
        EndDucking();
        if (crossFade && !MusicPaused && !IsMusicMuted) CrossFadeTo(audioClip, volume, playOneShot, timeSamples);
        else SwitchTo(audioClip, volume, playOneShot, timeSamples);
    }

    /// <summary>Plays music from a time in seconds on, at full volume.</summary>
    public void PlayMusicAtTime(string path, float time)
    {
        if (FindMusic(path) is { } clip) PlayMusic(clip, false, 1f, false, (int)(clip.Frequency * time));
    }

    /// <summary>Plays music from where the present one stands, if it is long enough.</summary>
    public void PlayMusicInSync(AudioClip? audioClip, bool crossFade)
    {
        if (!audioClip.Exists()) return;
        var time = MusicAudioSource1.IsPlaying ? MusicAudioSource1.Time : MusicAudioSource2.IsPlaying ? MusicAudioSource2.Time : 0f;
        PlayMusic(audioClip, crossFade, _musicVolume, false);
        MoveTo(MusicAudioSource1, time);
        MoveTo(MusicAudioSource2, time);
    }

    /// <summary>Resumes paused music.</summary>
    public void PlayMusic()
    {
        MusicAudioSource1.Unpause();
        MusicAudioSource2.Unpause();
        MusicPaused = false;
        _pausedByCallers &= ~Kinds.Music;
    }

    public void PauseMusic()
    {
        CancelMusicDuckingCoroutine();
        MusicAudioSource1.Pause();
        MusicAudioSource2.Pause();
        MusicPaused = true;
        _pausedByCallers |= Kinds.Music;
    }

    public void StopMusic() => StopMusic(true);

    public void StopMusic(bool fadeOut)
    {
        var (last, other) = MusicAudioSource1.IsPlaying && !MusicAudioSource2.IsPlaying
            ? (MusicAudioSource1, MusicAudioSource2)
            : (MusicAudioSource2, MusicAudioSource1);
        StopMusicFades();
        EndDucking();
        EmptyMusic(other);
        if (fadeOut && !IsMusicMuted && last.IsPlaying) FadeOutMusic(last);
        else EmptyMusic(last);
    }

    public void SetMusicAsLooping(bool loop) => MusicAudioSource1.Loop = MusicAudioSource2.Loop = loop;

    public void FadeMusicVolume(float initialVolume, float fadeVolume)
    {
        if (!IsMusicMuted) FadeInMusic(PlayingMusicAudioSource, initialVolume, fadeVolume, false);
    }

    private static void MoveTo(AudioSource source, float time)
    {
        if (source.Clip is { } clip && clip.Length >= time) source.Time = time;
    }

    private bool IsMusicPlaying(AudioClip clip) =>
        (MusicAudioSource1.IsPlaying && MusicAudioSource1.Clip == clip) || (MusicAudioSource2.IsPlaying && MusicAudioSource2.Clip == clip);

    private bool IsStaying(AudioSource source, AudioClip clip) => source.IsPlaying && source.Clip == clip && !IsFadingOut(source);

    private bool IsFadingOut(AudioSource source) => _musicFadeOutCoroutine is { IsRunning: true } && _musicFadeOutParams.Source == source;

    private void SwitchTo(AudioClip clip, float volume, bool playOneShot, int timeSamples)
    {
        // A fade that went on would silence or empty the source that starts here.
        StopMusicFades();
        if (!IsMusicMuted) MusicAudioSource1.Volume = volume;
        EmptyMusic(MusicAudioSource1, clip);
        MusicAudioSource1.Clip = clip;
        MusicAudioSource1.TimeSamples = timeSamples;
        if (playOneShot) MusicAudioSource1.PlayOneShot(clip);
        else MusicAudioSource1.Play();
        if (MusicPaused) MusicAudioSource1.Pause();
        EmptyMusic(MusicAudioSource2, clip);
    }

    /// <summary>Ends what a source plays and frees its samples, unless that music comes next.</summary>
    private void EmptyMusic(AudioSource source, AudioClip? next = null)
    {
        var last = source.Clip;
        Empty(source);
        if (last is not null && last != next && !IsMusicPlaying(last)) StartRoutine(Release(last));
    }

    private void CrossFadeTo(AudioClip clip, float volume, bool playOneShot, int timeSamples)
    {
        var (next, last) = MusicAudioSource1.IsPlaying && !MusicAudioSource2.IsPlaying
            ? (MusicAudioSource2, MusicAudioSource1)
            : (MusicAudioSource1, MusicAudioSource2);
        // It may hold music whose fade was still under way.
        EmptyMusic(next, clip);
        next.Clip = clip;
        next.TimeSamples = timeSamples;
        if (last.IsPlaying) FadeOutMusic(last);
        else EmptyMusic(last, clip);
        FadeInMusic(next, 0f, volume, playOneShot);
    }

    private void FadeInMusic(AudioSource source, float from, float to, bool playOneShot)
    {
        _musicFadeInParams = new(null, source, from, to, playOneShot);
        StartInPlaceOf(ref _musicFadeInCoroutine, FadeIn(_musicFadeInParams));
    }

    private void FadeOutMusic(AudioSource source)
    {
        _musicFadeOutParams = new(null, source, source.Volume, 0f, true);
        StartInPlaceOf(ref _musicFadeOutCoroutine, FadeOut(_musicFadeOutParams));
    }

    private void StopMusicFades()
    {
        _musicFadeInCoroutine?.Stop();
        _musicFadeOutCoroutine?.Stop();
    }
}
