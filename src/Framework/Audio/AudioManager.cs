namespace Orvel.Audio;

/// <summary>Plays the sounds that come from no place in the world. Made at the first use, it stays for the whole run.</summary>
public sealed class AudioManager : Behaviour
{
    private static readonly PerEngine<AudioManager?> s_instance = new(() => null);

    private AudioSource? _sfxAudioSource;
    private AudioSource? _uisfxAudioSource;

    public static AudioManager Instance => s_instance.Value.IfExists() ?? Create();

    /// <summary>True when there is none; asking never makes one.</summary>
    public static bool IsInstanceNull => !s_instance.Value.Exists();

    public void PlaySFX(AudioClip? audioClip) => _sfxAudioSource!.PlayOneShot(audioClip);

    /// <summary>Plays a widget's sound over earlier ones, or in their place.</summary>
    public void PlayUISFX(AudioClip? audioClip, bool playOneShot = true)
    {
        if (audioClip is null) return;
        _uisfxAudioSource!.Clip = audioClip;
        if (playOneShot) _uisfxAudioSource.PlayOneShot(audioClip);
        else _uisfxAudioSource.Play();
    }

    protected override void OnCreate()
    {
        s_instance.Value = this;
        _sfxAudioSource = SceneObject.Add<AudioSource>();
        _uisfxAudioSource = SceneObject.Add<AudioSource>();
    }

    private static AudioManager Create()
    {
        var home = new SceneObject(nameof(AudioManager));
        home.KeepAcrossScenes();
        return home.Add<AudioManager>();
    }
}
