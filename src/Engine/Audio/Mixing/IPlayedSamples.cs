namespace Orvel.Engine;

/// <summary>The samples of a clip as the mixer reads them, from memory or from a file.</summary>
internal interface IPlayedSamples
{
    /// <summary>The length in samples of one channel.</summary>
    int Count { get; }

    bool IsStereo { get; }

    /// <summary>
    /// Fills the channels from a place of the <see cref="Playhead"/> on, going round at the end; the right one only when there are two.
    /// </summary>
    void Play(long position, long step, Span<float> left, Span<float> right);
}
