using System.Collections;

namespace Orvel.Audio;

// The fades that music and loops share. At most one each of a kind runs: a new one ends the one before it.
public sealed partial class AudioManager
{
    private const float DefaultFadeTime = 1f;

    // Seconds after which the mixer has let go of what was stopped.
    private const float MixerDelay = 0.1f;

    private float _fadeTime = DefaultFadeTime;
    private Routine? _musicFadeInCoroutine;
    private Routine? _musicFadeOutCoroutine;
    private Routine? _uiMusicFadeInCoroutine;
    private Routine? _uiMusicFadeOutCoroutine;
    private AudioFadeParams _musicFadeInParams;
    private AudioFadeParams _musicFadeOutParams;

    /// <summary>Seconds of every fade; only values above 0 are taken.</summary>
    public float FadeTime
    {
        get => _fadeTime;
        set
        {
            if (value > 0f) _fadeTime = value;
        }
    }

    public void ResetFadeTime() => _fadeTime = DefaultFadeTime;

    private void StartInPlaceOf(ref Routine? slot, IEnumerator steps)
    {
        slot?.Stop();
        slot = StartRoutine(steps);
    }

    private IEnumerator FadeIn(AudioFadeParams fade)
    {
        if (fade.Source.IfExists() is not { Clip: { } clip } source) yield break;
        if (fade.StopOnEnd) source.PlayOneShot(clip);
        else if (!source.IsPlaying) source.Play();
        for (var elapsed = Clock.Delta; MoveVolume(fade, elapsed); elapsed += Clock.Delta) yield return null;
        if (fade.Tag is not null) _loopingSFXCoroutines.Remove(fade.Tag);
    }

    private IEnumerator FadeOut(AudioFadeParams fade)
    {
        if (fade.Source.IfExists() is not { Clip: { } clip } source) yield break;
        if (fade.Tag is not null) _fadingSfXs.Add(fade.Tag);
        for (var elapsed = Clock.Delta; MoveVolume(fade, elapsed); elapsed += Clock.Delta) yield return null;
        if (!fade.StopOnEnd) source.Pause();
        else if (source.Exists()) Empty(source);
        if (fade.Tag is not null)
        {
            RemoveLoopingSFX(fade.Tag);
            yield break;
        }

        yield return Release(clip);
    }

    /// <summary>Minutes of music take much memory, and frames that allocate nothing give the collector no reason to come by itself.</summary>
    private static IEnumerator Release(AudioClip clip)
    {
        clip.Unload();
        yield return Wait.RealSeconds(MixerDelay);
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, false);
    }

    /// <summary>Sets the volume that belongs to so many seconds of the fade; false when the fade is over.</summary>
    private bool MoveVolume(in AudioFadeParams fade, float elapsed)
    {
        if (!fade.Source.Exists()) return false;
        var isOver = elapsed >= _fadeTime;
        var isMuted = fade.Tag is null ? IsMusicMuted : IsSFXMuted;
        fade.Source.Volume = isMuted ? 0f : isOver ? fade.EndVolume : float.Lerp(fade.InitialVolume, fade.EndVolume, elapsed / _fadeTime);
        return !isOver;
    }

    /// <summary>One fade.</summary>
    /// <param name="Tag">The loop that it belongs to; none for music.</param>
    /// <param name="StopOnEnd">A fade-out ends its source in place of pausing it; a fade-in layers its clip once in place of playing it.</param>
    public readonly record struct AudioFadeParams(string? Tag, AudioSource? Source, float InitialVolume, float EndVolume, bool StopOnEnd);
}
