using Orvel.Patterns.Observer;

namespace Orvel.Patterns.States;

/// <summary>One thing that a <see cref="Context"/> can be doing.</summary>
public abstract partial class State : SubjectObserver
{
    /// <summary>The name by which the context finds this state.</summary>
    [Copied] public string StateId = "";

    /// <summary>The state that follows this one.</summary>
    [Copied] public string NextStateID = "";

    /// <summary>Called at every beginning.</summary>
    public Action<State>? OnStateBegin;

    /// <summary>Called at the next end alone.</summary>
    public Action? OnStateDone;

    public bool IsRunning { get; private set; }

    /// <summary>Set by the state itself when it has finished; the context then goes on.</summary>
    public bool IsDone { get; protected set; }

    public virtual Context? CurrentContext { get; set; }

    public virtual void AssignContext(Context context) => CurrentContext = context;

    public virtual void OnBegin()
    {
        OnStateBegin?.Invoke(this);
        IsRunning = true;
        IsDone = false;
    }

    public virtual void OnEnd()
    {
        IsRunning = false;
        OnStateDone?.Invoke();
        OnStateDone = null;
    }

    public virtual void UpdateState()
    {
    }

    public virtual void LateUpdateState()
    {
    }

    public virtual string GetNextStateId() => NextStateID;
}
