using System.Collections;

namespace Orvel.Audio;

// Music that steps back while something else is to be heard.
public sealed partial class AudioManager
{
    private Routine? _ducking;
    private DuckMusicParams _sDuckingParams;
    private bool _sDuckingActive;

    /// <summary>Turns the music down and up again within so many seconds, by so much volume a second.</summary>
    public void DuckMusic(float duckedVolume, float duckingInterval, float volumeChangePerSecond)
    {
        // What the last ducking left is no volume to come back to.
        CancelMusicDuckingCoroutine();
        var volume = IsMusicMuted ? FullMusicVolume : _music.RisesTo ?? (_music.Staying ?? PlayingMusicAudioSource).Volume;
        var transition = volumeChangePerSecond > 0f ? (volume - duckedVolume) / volumeChangePerSecond : 0f;
        DuckMusic(new DuckMusicParams(volume, transition, duckingInterval - 2f * transition, duckedVolume, volumeChangePerSecond));
    }

    /// <summary>Nothing happens without music, or while all of it fades out. A pause, a stop or other music ends the ducking.</summary>
    public void DuckMusic(DuckMusicParams duckingParams)
    {
        CancelMusicDuckingCoroutine();
        if (_music.Staying is not { } source) return;
        // Music that was still rising stays where it is until the ducking leads it on.
        _music.EndFadeIn();
        _sDuckingParams = duckingParams;
        StartInPlaceOf(ref _ducking, Duck(duckingParams, MathF.Min(source.Volume, duckingParams.InitialVolume)));
    }

    /// <summary>Gives the music its volume back at once.</summary>
    public void CancelMusicDuckingCoroutine()
    {
        if (!_sDuckingActive) return;
        SetStayingVolume(_sDuckingParams.InitialVolume);
        EndDucking();
    }

    /// <summary>Plays a sound during which the music is quieter.</summary>
    public void PlaySFXWithMusicDucking(AudioClip? clip, float duckedVolume, float volumeChangePerSecond = 2f)
    {
        if (!clip.Exists())
        {
            Log.Warning("Requested to play null clip!", this);
            return;
        }

        DuckMusic(duckedVolume, clip.Length, volumeChangePerSecond);
        PlaySFX(clip);
    }

    private void EndDucking()
    {
        _ducking?.Stop();
        _sDuckingActive = false;
    }

    private IEnumerator Duck(DuckMusicParams ducking, float volume)
    {
        _sDuckingActive = true;
        var time = Clock.Delta;
        for (; time < ducking.TransitionTime; time += Clock.Delta)
        {
            SetStayingVolume(float.Lerp(volume, ducking.DuckedVolume, time / ducking.TransitionTime));
            yield return null;
        }

        SetStayingVolume(ducking.DuckedVolume);
        yield return Wait.Seconds(ducking.DuckedTime);
        for (time += ducking.DuckedTime + Clock.Delta; time < ducking.DuckedTime + 2f * ducking.TransitionTime; time += Clock.Delta)
        {
            var risen = Numbers.Clamp01((time - ducking.DuckedTime - ducking.TransitionTime) / ducking.TransitionTime);
            SetStayingVolume(float.Lerp(ducking.DuckedVolume, ducking.InitialVolume, risen));
            yield return null;
        }

        SetStayingVolume(ducking.InitialVolume);
        _sDuckingActive = false;
    }

    /// <summary>Music that fades out beside it isn't held up.</summary>
    private void SetStayingVolume(float volume)
    {
        if (!IsMusicMuted && _music.Staying is { } source) source.Volume = volume;
    }

    /// <summary>One ducking; times in seconds.</summary>
    /// <param name="InitialVolume">The volume to come back to.</param>
    /// <param name="TransitionTime">How long the music takes down, and again up.</param>
    /// <param name="DuckedTime">How long it stays down.</param>
    public readonly record struct DuckMusicParams(
        float InitialVolume, float TransitionTime, float DuckedTime, float DuckedVolume, float VolumeChangePerSecond);
}
