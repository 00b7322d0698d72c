namespace Orvel.Audio;

// Music of a screen over the music of the game.
public sealed partial class AudioManager
{
    private float _uiMusicVolume = 1f;

    /// <summary>Plays the music that is there, unless it plays.</summary>
    public void PlayUIMusic()
    {
        _pausedByCallers &= ~Kinds.UIMusic;
        if (UIMusicAudioSource is { Clip: not null, IsPlaying: false }) UIMusicAudioSource.Play();
    }

    public void PlayUIMusic(string path) => PlayUIMusic(path, true);

    public void PlayUIMusic(string path, bool fadeIn) => PlayUIMusic(FindMusic(path), fadeIn);

    public void PlayUIMusic(AudioClip? audioClip) => PlayUIMusic(audioClip, true);

    public void PlayUIMusic(AudioClip? audioClip, bool fadeIn)
    {
        if (!audioClip.Exists()) return;
        var isEnding = _uiMusicFadeOutCoroutine is { IsRunning: true };
        if (!isEnding && UIMusicAudioSource.Clip?.Name == audioClip.Name)
        {
            PlayUIMusic();
            return;
        }

        // A fade-out that went on would end the music that starts here.
        StopUIMusic(false);
        UIMusicAudioSource.Clip = audioClip;
        if (fadeIn && !IsMusicMuted)
        {
            StartInPlaceOf(ref _uiMusicFadeInCoroutine, FadeIn(new(null, UIMusicAudioSource, 0f, _uiMusicVolume, false)));
            return;
        }

        SetUIMusicVolume(_uiMusicVolume);
        UIMusicAudioSource.Play();
    }

    public void PauseUIMusic()
    {
        _pausedByCallers |= Kinds.UIMusic;
        UIMusicAudioSource.Pause();
    }

    public void StopUIMusic() => StopUIMusic(true);

    public void StopUIMusic(bool fadeOut)
    {
        _pausedByCallers &= ~Kinds.UIMusic;
        _uiMusicFadeInCoroutine?.Stop();
        if (fadeOut)
        {
            StartInPlaceOf(ref _uiMusicFadeOutCoroutine, FadeOut(new(null, UIMusicAudioSource, UIMusicAudioSource.Volume, 0f, true)));
            return;
        }

        _uiMusicFadeOutCoroutine?.Stop();
        Empty(UIMusicAudioSource);
    }
}
