namespace Orvel.Audio.Voiceovers;

/// <summary>
/// Something to say, and how it ranks beside what else is said. Two are equal when they are of one name and rank alike; whether they are forced
/// and the delay after them don't count.
/// </summary>
public abstract partial class VoiceoverResource : DataAsset, IEquatable<VoiceoverResource>
{
    /// <summary>The asset's name.</summary>
    [Copied] public string ResourceName = "";

    /// <summary>Seconds between the request and the start.</summary>
    [Copied] public float DelayDuration;

    /// <summary>Seconds after its end in which it can't be said again.</summary>
    [Copied] public float DisableDuration;

    /// <summary>Seconds after its end in which lines that wait for their delay go on waiting.</summary>
    [Copied] public float PostPlaybackDelayDuration;

    /// <summary>Interrupts lines of any priority.</summary>
    [Copied] public bool IsForced;

    /// <summary>Waits for the end of the line that is spoken, in place of interrupting it or being lost.</summary>
    [Copied] public bool IsQueueable;

    [Copied] public VoiceoverInterruptPriority Priority;

    /// <summary>The tag of a locale that goes before the player's own.</summary>
    [Copied] public string LocaleOverride = "";

    [Copied] private float _playbackDuration;

    /// <summary>Seconds; the clip's length, unless it was set.</summary>
    public float PlaybackDuration
    {
        get => GetPlaybackDuration();
        set => _playbackDuration = value;
    }

    /// <summary>What is heard, for the player's language; null when there is nothing.</summary>
    public AudioClip? AudioClip => GetAudioClip();

    public static bool operator ==(VoiceoverResource? left, VoiceoverResource? right) => left is null ? right is null : left.Equals(right);

    public static bool operator !=(VoiceoverResource? left, VoiceoverResource? right) => !(left == right);

    /// <summary>Begins anew with the next request.</summary>
    public virtual void Reset() => ResourceName = Name;

    /// <summary>Called by the manager when the line begins, also when it is passed over.</summary>
    public virtual void OnStarted()
    {
    }

    public virtual void OnEnded()
    {
    }

    public virtual bool Equals(VoiceoverResource? other) =>
        other is not null && ResourceName == other.ResourceName && DelayDuration == other.DelayDuration && DisableDuration == other.DisableDuration &&
        IsQueueable == other.IsQueueable && Priority == other.Priority;

    public sealed override bool Equals(object? other) => Equals(other as VoiceoverResource);

    public override int GetHashCode() => HashCode.Combine(ResourceName, DelayDuration, DisableDuration, IsQueueable, Priority);

    // Never kept: another language, or another pick of a random line, has another length.
    protected virtual float GetPlaybackDuration() => _playbackDuration == 0f && AudioClip is { } clip ? clip.Length : _playbackDuration;

    protected abstract AudioClip? GetAudioClip();
}
