namespace Orvel.Audio;

/// <summary>A long sound: a part that begins it, one that repeats until it is stopped, and one that ends it. Any of them may be missing.</summary>
public sealed class LoopingSFX(string tag, AudioSource? beginAudioSource, AudioSource? loopAudioSource, AudioSource? endAudioSource, float volume)
{
    public string Tag { get; } = tag;

    public AudioSource? BeginAudioSource { get; } = beginAudioSource;

    public AudioSource? LoopAudioSource { get; } = loopAudioSource;

    public AudioSource? EndAudioSource { get; } = endAudioSource;

    /// <summary>The volume that was asked for; it has it again after a mute.</summary>
    public float Volume { get; set; } = volume;

    /// <summary>True from the request to stop on.</summary>
    public bool IsEnding { get; internal set; }

    /// <summary>True while a part plays, or is paused part-way.</summary>
    internal bool IsAudible =>
        AudioManager.IsAudioSourcePlaying(BeginAudioSource) || AudioManager.IsAudioSourcePlaying(LoopAudioSource) ||
        AudioManager.IsAudioSourcePlaying(EndAudioSource);

    /// <summary>Plays the beginning, when there is one and it isn't on its way already, and the loop right after it.</summary>
    public void Play()
    {
        if (BeginAudioSource?.Clip is not { } begin)
        {
            LoopAudioSource?.Play();
            return;
        }

        if (BeginAudioSource.IsPlaying || LoopAudioSource is { IsPlaying: true }) return;
        BeginAudioSource.Play();
        LoopAudioSource?.PlayDelayed(begin.Length);
    }

    /// <summary>Plays the ending in place of the rest.</summary>
    public void Stop()
    {
        BeginAudioSource?.Stop();
        LoopAudioSource?.Stop();
        if (EndAudioSource is { IsPlaying: false }) EndAudioSource.Play();
    }

    /// <summary>Silences all parts at once.</summary>
    public void Kill()
    {
        BeginAudioSource?.Stop();
        LoopAudioSource?.Stop();
        EndAudioSource?.Stop();
    }

    public void Pause()
    {
        BeginAudioSource?.Pause();
        LoopAudioSource?.Pause();
        EndAudioSource?.Pause();
    }

    /// <summary>Goes on where the pause began; a loop that was still to follow its beginning follows it.</summary>
    public void Resume()
    {
        BeginAudioSource?.Unpause();
        LoopAudioSource?.Unpause();
        EndAudioSource?.Unpause();
    }

    public void Mute() => SetVolume(0f);

    public void RestoreVolume() => SetVolume(Volume);

    internal void DestroySources()
    {
        Kill();
        BeginAudioSource.Destroy();
        LoopAudioSource.Destroy();
        EndAudioSource.Destroy();
    }

    private void SetVolume(float volume)
    {
        if (BeginAudioSource is not null) BeginAudioSource.Volume = volume;
        if (LoopAudioSource is not null) LoopAudioSource.Volume = volume;
        if (EndAudioSource is not null) EndAudioSource.Volume = volume;
    }
}
