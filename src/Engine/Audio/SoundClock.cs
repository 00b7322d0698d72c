namespace Orvel.Engine;

/// <summary>Counts samples: after a device's mixer when there is one, else by the time that passes.</summary>
internal sealed class SoundClock
{
    /// <summary>The count stays at most so far ahead for frames that take long.</summary>
    private const int LongestLead = SoundSystem.SampleRate / 20;

    /// <summary>A device that asks for nothing for so many seconds has died; time goes on without it.</summary>
    private const double LongestSilence = 0.5;

    private double _seconds;
    private double _lastReal;
    private long _lead;
    private long _lastHeard;
    private double _lastHeardAt;

    /// <summary>The sample for which everything counts that is asked for in this frame.</summary>
    public long Samples { get; private set; }

    /// <summary>Counts the frames' steps, not the time on the wall.</summary>
    public bool FollowsFrames { get; set; }

    public void Advance(Mixer? live)
    {
        var real = Clock.RealTime;
        _seconds += FollowsFrames ? Clock.UnscaledDelta : real - _lastReal;
        _lastReal = real;
        var samples = (long)Math.Round(_seconds * SoundSystem.SampleRate);
        if (live is not null && live.LargestBlock > 0) samples = NearTo(live, samples);
        Samples = Math.Max(samples, Samples);
    }

    /// <summary>True when the mixer has stood still for too long; the count can't follow it any more.</summary>
    public bool HasLost(Mixer live)
    {
        if (live.Clock != _lastHeard)
        {
            _lastHeard = live.Clock;
            _lastHeardAt = _lastReal;
        }

        return _lastReal - _lastHeardAt > LongestSilence;
    }

    /// <summary>Notes how far the mixer had come when it was told of the frame, so that the next frames reach it in time.</summary>
    public void Sent(Mixer live) =>
        _lead = Math.Clamp(Math.Max(live.Clock - Samples, 0) + _lead - 1, 0, LongestLead);

    // The mixer counts in whole blocks. The count runs evenly within the block after the one being rendered.
    private long NearTo(Mixer live, long samples)
    {
        var first = live.Clock + live.LargestBlock + _lead;
        var near = Math.Clamp(samples, first, first + live.LargestBlock);
        _seconds += (double)(near - samples) / SoundSystem.SampleRate;
        return near;
    }
}
