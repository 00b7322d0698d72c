namespace Orvel.Engine;

/// <summary>
/// Tweens and calls in an order. Write <c>new TweenSequence()</c> for one that takes steps; it starts by itself in the next pass.
/// A tween that became a step belongs to the sequence, and older references to it do nothing.
/// </summary>
public readonly struct TweenSequence : ITween
{
    private readonly TweenReference _reference;

    public TweenSequence()
    {
        var job = Doors.Tweens.RentSequence();
        _reference = new TweenReference(job, job.Serial);
    }

    TweenReference ITween.Reference => _reference;

    private SequenceTween? Live => (SequenceTween?)_reference.Live;

    /// <summary>Begins the tween when all steps so far have ended.</summary>
    public TweenSequence Append(Tween tween) => Add(tween, Live?.Span ?? 0.0);

    /// <summary>Begins the tween together with the step before.</summary>
    public TweenSequence Join(Tween tween) => Add(tween, Live?.LastAt ?? 0.0);

    /// <summary>Begins the tween at a time of the sequence.</summary>
    public TweenSequence Insert(float at, Tween tween) => Add(tween, at);

    /// <summary>Calls something when all steps so far have ended.</summary>
    public TweenSequence Call(Action call)
    {
        if (Live is { } job) job.Insert(job.Span, call);
        return this;
    }

    /// <summary>Calls something at a time of the sequence.</summary>
    public TweenSequence Call(float at, Action call)
    {
        Live?.Insert(at, call);
        return this;
    }

    /// <summary>Pauses after all steps so far.</summary>
    public TweenSequence Wait(float seconds)
    {
        Live?.Wait(seconds);
        return this;
    }

    private TweenSequence Add(Tween tween, double at)
    {
        if (TweenReference.Of(tween).Live is not { } step) return this;
        if (Live is { } job) job.Insert(at, step);
        else step.Kill();
        return this;
    }
}
