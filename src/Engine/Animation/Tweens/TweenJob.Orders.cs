namespace Orvel.Engine;

/// <summary>What others can ask of a tween, at any moment and also from inside its callbacks.</summary>
internal abstract partial class TweenJob
{
    private long _firstPass;

    public bool IsPaused { get; private set; }

    /// <summary>Rewound, to wait for an order of its own.</summary>
    public bool IsHeld { get; private set; }

    public bool MovesIn(long pass) => !IsNested && !IsDead && !IsPaused && !IsComplete && _firstPass <= pass;

    public virtual bool BelongsTo(object owner) => !IsDead && !IsNested && Equals(Owner, owner);

    public void Pause() => IsPaused = true;

    public void Play()
    {
        if (!IsPaused) return;
        IsPaused = false;
        IsHeld = false;
        _firstPass = runner.NextPass;
    }

    /// <summary>Goes back to the start and waits there.</summary>
    public void Rewind()
    {
        Interrupt();
        ToStart();
        IsPaused = true;
        IsHeld = true;
    }

    /// <summary>Begins anew, delay included.</summary>
    public void Restart()
    {
        Rewind();
        Play();
    }

    /// <summary>Shows a moment without running what lies before it.</summary>
    public void GoTo(double time)
    {
        Interrupt();
        ToStart();
        MoveTo(Math.Max(0.0, time), false);
    }

    /// <summary>Goes to the end at once and runs all that was due until then; nothing for an endless tween.</summary>
    public void Complete()
    {
        if (IsComplete || Loops == Endless) return;
        Interrupt();
        runner.BeginCalls();
        try
        {
            MoveTo(double.PositiveInfinity, true);
        }
        finally
        {
            runner.EndCalls();
        }
    }

    public void Kill(bool complete)
    {
        var serial = Serial;
        if (complete) Complete();
        if (serial == Serial) Kill();
    }

    /// <summary>Ends the tween where it stands; nothing of it runs any more.</summary>
    public void Kill()
    {
        if (IsDead) return;
        Interrupt();
        Serial++;
        IsDead = true;
    }
}
