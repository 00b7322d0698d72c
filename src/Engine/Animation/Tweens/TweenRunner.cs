namespace Orvel.Engine;

/// <summary>All tweens of the engine: moves them on by their clocks and reuses what has ended. Its door is <c>Tweens</c>.</summary>
public sealed partial class TweenRunner
{
    private readonly List<TweenJob> _jobs = [];
    private readonly List<TweenJob> _ended = [];
    private readonly Stack<ValueTween> _spareValues = new();
    private readonly Stack<SequenceTween> _spareSequences = new();
    private int _depth;

    /// <summary>The first pass that may move what starts now: what a callback starts waits for the next.</summary>
    internal long NextPass => _depth > 0 ? Pass + 1 : Pass;

    private long Pass { get; set; }

    /// <summary>Moves on the tweens of the manual clock.</summary>
    public void Step(float seconds, float unscaledSeconds) => Run(TweenClock.Manual, seconds, unscaledSeconds);

    /// <summary>Ends all tweens that belong to the owner or move it; with complete, they first go to their ends.</summary>
    public void KillAllOf(object owner, bool complete = false)
    {
        for (int i = 0, count = _jobs.Count; i < count; i++)
            if (_jobs[i].BelongsTo(owner)) _jobs[i].Kill(complete);
    }

    public void PauseAllOf(object owner)
    {
        foreach (var job in _jobs)
            if (job.BelongsTo(owner)) job.Pause();
    }

    public void PlayAllOf(object owner)
    {
        foreach (var job in _jobs)
            if (job.BelongsTo(owner)) job.Play();
    }

    public void PauseAll()
    {
        foreach (var job in _jobs) job.Pause();
    }

    /// <summary>Lets all tweens go on that were paused, by whomever. What was rewound waits on for its own order.</summary>
    public void PlayAll()
    {
        foreach (var job in _jobs)
            if (!job.IsHeld) job.Play();
    }

    /// <summary>Until <see cref="EndCalls"/>, callbacks run that may end tweens; none is reused meanwhile.</summary>
    internal void BeginCalls() => _depth++;

    internal void EndCalls() => _depth--;

    internal void RunFrame() => Run(TweenClock.Frame, Doors.Clock.Delta, Doors.Clock.UnscaledDelta);

    internal ValueTween RentValue() => Begin(_spareValues.TryPop(out var job) ? job : new ValueTween(this), Ease.Default);

    internal SequenceTween RentSequence() => Begin(_spareSequences.TryPop(out var job) ? job : new SequenceTween(this), Ease.Linear);

    private T Begin<T>(T job, Ease ease) where T : TweenJob
    {
        job.Renew(ease);
        _jobs.Add(job);
        return job;
    }

    private void Run(TweenClock clock, float seconds, float unscaledSeconds)
    {
        var pass = ++Pass;
        BeginCalls();
        for (int i = 0, count = _jobs.Count; i < count; i++)
        {
            var job = _jobs[i];
            if (job.Clock == clock && job.MovesIn(pass)) Advance(job, job.IgnoresTimeScale ? unscaledSeconds : seconds);
        }

        EndCalls();
        if (_depth == 0) TakeBackEnded();
    }

    private static void Advance(TweenJob job, float seconds)
    {
        if (seconds <= 0f) return;
        try
        {
            job.MoveTo(job.Time + seconds, true);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, job.Owner);
            job.Kill();
        }
    }

    private void TakeBackEnded()
    {
        var kept = 0;
        for (var i = 0; i < _jobs.Count; i++)
        {
            var job = _jobs[i];
            if (job.IsNested) continue;
            if (job.IsOrphan) job.Kill();
            if (job.IsDead) _ended.Add(job);
            else _jobs[kept++] = job;
        }

        _jobs.RemoveRange(kept, _jobs.Count - kept);
        for (var i = 0; i < _ended.Count; i++) TakeBack(_ended[i]);
        _ended.Clear();
    }

    private void TakeBack(TweenJob job)
    {
        if (job is SequenceTween sequence)
        {
            sequence.GiveSteps(_ended);
            _spareSequences.Push(sequence);
        }
        else
        {
            _spareValues.Push((ValueTween)job);
        }

        job.Clear();
    }
}
