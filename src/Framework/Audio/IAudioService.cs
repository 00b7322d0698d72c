namespace Orvel.Audio;

/// <summary>What a game can offer its parts as their way to sound; see <see cref="AudioManager"/> for what the calls do.</summary>
public interface IAudioService
{
    void LoadLocationAudioData(string locationID);

    void StageLoaded();

    void PlayLoopingSFX(string sfxTag, AudioClip? beginClip, AudioClip? loopClip, AudioClip? endClip, float volume, bool fadeIn);

    void PlayMusic(AudioClip? audioClip, bool crossFade);

    void PlayMusic(AudioClip? audioClip, bool crossFade, float volume, bool playOneShot, int timeSamples = 0);

    /// <summary>Plays one of the first so many clips; of all of them when the count is negative.</summary>
    void PlayRandomSFX(AudioClip?[] clips, int maxClipCount = -1);

    void PlaySFX(AudioClip? clip);

    void StopSFX(AudioClip? clip);

    void StopLoopingSFX(string sfxTag, bool fadeOut);

    void StopMusic(bool fadeOut);
}
