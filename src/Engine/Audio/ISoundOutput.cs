namespace Orvel.Engine;

/// <summary>Takes what a mixer renders: a sound device, or a recording.</summary>
internal interface ISoundOutput : IDisposable
{
    /// <summary>True when it asks for samples by itself, on a thread of its own, and the clock must follow it.</summary>
    bool HasOwnClock { get; }

    /// <summary>Takes its samples from this mixer from now on; null for silence.</summary>
    void Listen(Mixer? mixer);

    /// <summary>Called once a frame with the frame's sample of the clock.</summary>
    void Follow(long clock);
}
