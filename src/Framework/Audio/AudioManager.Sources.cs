namespace Orvel.Audio;

// The sources that live as long as the manager, and their filters.
public sealed partial class AudioManager
{
    private AudioSource _vosfxAudioSource = null!;
    private AudioSource _uisfxAudioSource = null!;
    private AudioLowPassFilter _musicLowPassFilter1 = null!;
    private AudioLowPassFilter _musicLowPassFilter2 = null!;
    private AudioLowPassFilter _uiMusicLowPassFilter = null!;

    public AudioSource MusicAudioSource1 { get; private set; } = null!;

    public AudioSource MusicAudioSource2 { get; private set; } = null!;

    public AudioSource UIMusicAudioSource { get; private set; } = null!;

    /// <summary>Where voice-overs play that name no source of their own.</summary>
    public AudioSource NarratorAudioSource { get; private set; } = null!;

    public AudioSource VideoAudioSource { get; private set; } = null!;

    /// <summary>Dulls the music: frequencies above the cutoff, in hertz, fade.</summary>
    public void EnableMusicLowPassFilter(float cutoffFrequency = 5000f, float lowpassResonanceQ = 1f)
    {
        Enable(_musicLowPassFilter1, cutoffFrequency, lowpassResonanceQ);
        Enable(_musicLowPassFilter2, cutoffFrequency, lowpassResonanceQ);
    }

    public void DisableMusicLowPassFilter() => _musicLowPassFilter1.Enabled = _musicLowPassFilter2.Enabled = false;

    public void EnableUIMusicLowPassFilter(float cutoffFrequency = 5000f, float lowpassResonanceQ = 1f) =>
        Enable(_uiMusicLowPassFilter, cutoffFrequency, lowpassResonanceQ);

    public void DisableUIMusicLowPassFilter() => _uiMusicLowPassFilter.Enabled = false;

    public void PlayVideoSource(AudioClip? clip, bool looping = false)
    {
        if (!VideoAudioSource.Exists()) return;
        VideoAudioSource.Stop();
        VideoAudioSource.Clip = clip;
        VideoAudioSource.Loop = looping;
        VideoAudioSource.Play();
    }

    public void StopVideoSource()
    {
        if (VideoAudioSource.Exists()) VideoAudioSource.Stop();
    }

    public void PauseVideoSource()
    {
        if (VideoAudioSource.Exists()) VideoAudioSource.Pause();
    }

    public void ResumeVideoSource()
    {
        if (VideoAudioSource.Exists()) VideoAudioSource.Unpause();
    }

    private static void Enable(AudioLowPassFilter filter, float cutoff, float resonance)
    {
        filter.Cutoff = Math.Clamp(cutoff, 0f, 22000f);
        filter.Resonance = Math.Clamp(resonance, 1f, 10f);
        filter.Enabled = true;
    }

    private static void Empty(AudioSource source)
    {
        source.Stop();
        source.Clip = null;
    }

    private void CreateSources()
    {
        var musicChild = new SceneObject("MusicSources", Transform).Transform;
        (MusicAudioSource1, _musicLowPassFilter1) = CreateMusicSource("Music1", musicChild, _musicVolume);
        (MusicAudioSource2, _musicLowPassFilter2) = CreateMusicSource("Music2", musicChild, _musicVolume);
        (UIMusicAudioSource, _uiMusicLowPassFilter) = CreateMusicSource("UIMusic", musicChild, _uiMusicVolume);
        UIMusicAudioSource.Loop = true;
        _vosfxAudioSource = AddSource(_vosfxVolume);
        _uisfxAudioSource = AddSource(_sfxVolume);
        NarratorAudioSource = AddSource(_sfxVolume);
        VideoAudioSource = AddSource(_videoAudioVolume);
    }

    private static (AudioSource Source, AudioLowPassFilter Filter) CreateMusicSource(string name, Transform parent, float volume)
    {
        var home = new SceneObject(name, parent);
        var source = home.Add<AudioSource>();
        source.Volume = volume;
        var filter = home.Add<AudioLowPassFilter>();
        filter.Enabled = false;
        return (source, filter);
    }

    private AudioSource AddSource(float volume)
    {
        var source = SceneObject.Add<AudioSource>();
        source.Volume = volume;
        return source;
    }
}
