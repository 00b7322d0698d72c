using System.Collections;

namespace Orvel.Engine;

/// <summary>A method that goes on over several frames. See <see cref="Behaviour.StartRoutine"/>.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator> _steps = new();
    private object? _wait;
    private WaitState _state;

    internal Routine(Behaviour owner, IEnumerator steps)
    {
        Owner = owner;
        _steps.Push(steps);
    }

    internal Behaviour Owner { get; }

    public bool IsRunning { get; private set; } = true;

    internal bool WaitsForFrameEnd => ReferenceEquals(_wait, Wait.EndOfFrame);

    public void Stop() => IsRunning = false;

    /// <summary>Goes on when the present wait is over.</summary>
    internal void Resume()
    {
        if (!IsRunning || !IsWaitOver()) return;
        Advance();
    }

    internal void Advance()
    {
        try
        {
            AdvanceUnguarded();
        }
        catch (Exception failure)
        {
            IsRunning = false;
            Log.Exception(failure, Owner);
        }
    }

    // A finished wait that is yielded again counts anew and ends the turn: a routine that repeats itself takes one step a frame.
    private void AdvanceUnguarded()
    {
        var finished = _wait;
        while (IsRunning)
        {
            var top = _steps.Peek();
            if (!top.MoveNext())
            {
                _steps.Pop();
                finished = top;
                IsRunning = _steps.Count > 0;
                continue;
            }

            if (!IsRunning) return;
            _wait = top.Current;
            var isRepeated = _wait is not null && ReferenceEquals(_wait, finished);
            if (_wait is IEnumerator inner)
            {
                _steps.Push(inner);
                _wait = null;
                if (isRepeated) return;
                continue;
            }

            if (_wait is Wait wait) _state = wait.Begin();
            if (isRepeated || _wait is not (Routine { IsRunning: false } or AsyncOperation { IsDone: true })) return;
            finished = _wait;
        }
    }

    private bool IsWaitOver() => _wait switch
    {
        Wait wait => wait.IsOver(_state),
        Routine routine => !routine.IsRunning,
        AsyncOperation operation => operation.IsDone,
        _ => true,
    };
}

/// <summary>All running routines, resumed once a frame in the order in which they started.</summary>
public sealed class RoutineRunner
{
    private readonly List<Routine> _running = [];

    internal Routine Start(Behaviour owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (!owner.Exists() || !owner.SceneObject.IsAwake)
        {
            Log.Error($"The routine {steps.GetType().Name} can't start: \"{owner.Name}\" is switched off.", owner);
            routine.Stop();
            return routine;
        }

        routine.Advance();
        if (routine.IsRunning) _running.Add(routine);
        return routine;
    }

    internal void StopAll(Behaviour owner)
    {
        foreach (var routine in _running)
            if (routine.Owner == owner) routine.Stop();
    }

    internal void Resume() => Resume(false);

    internal void ResumeAtFrameEnd() => Resume(true);

    private void Resume(bool frameEnd)
    {
        var count = _running.Count;
        for (var i = 0; i < count; i++)
            if (_running[i].WaitsForFrameEnd == frameEnd) _running[i].Resume();
        _running.RemoveAll(static routine => !routine.IsRunning);
    }
}
