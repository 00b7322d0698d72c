using Orvel.Patterns.Observer;

namespace Orvel.Patterns.States;

/// <summary>Runs one of its states at a time and goes on to the next when that is done.</summary>
public partial class Context : SubjectObserver
{
    /// <summary>The states to choose from; of two with one id, the first counts.</summary>
    [Copied] public List<State?> States = [];

    /// <summary>For the display of developers alone.</summary>
    [Copied] public bool ShowStateInEditor;

    private static readonly PerEngine<int> s_nextContextID = new(() => 0);
    private static readonly PerEngine<bool> s_isPaused = new(() => false);

    /// <summary>The number that the next context gets.</summary>
    public static int NextContextID
    {
        get => s_nextContextID.Value;
        set => s_nextContextID.Value = value;
    }

    /// <summary>Holds every context; a state can still be set by hand.</summary>
    public static bool IsPaused
    {
        get => s_isPaused.Value;
        set => s_isPaused.Value = value;
    }

    public int ContextID { get; private set; }

    public State? CurrentState { get; protected set; }

    /// <summary>The id of the state that ended last.</summary>
    public string PreviousStateId { get; private set; } = "";

    protected override void OnCreate()
    {
        AssignContextToAllStates();
        ContextID = NextContextID++;
    }

    protected override void OnLateFrame()
    {
        if (!IsPaused && CurrentState.Exists()) CurrentState.LateUpdateState();
    }

    /// <summary>A state that begins here gets its first update in the same frame.</summary>
    protected override void OnFrame()
    {
        if (IsPaused || !CurrentState.Exists()) return;
        if (CurrentState.IsDone) SetCurrentState(CurrentState.GetNextStateId());
        if (CurrentState.Exists()) CurrentState.UpdateState();
    }

    /// <summary>Tells the states where they belong; drops those that are gone.</summary>
    protected virtual void AssignContextToAllStates()
    {
        States.RemoveAll(static state => !state.Exists());
        for (var i = 0; i < States.Count; i++) States[i]!.AssignContext(this);
    }

    /// <summary>The state with that id, or null.</summary>
    public virtual State? GetState(string stateId)
    {
        foreach (var state in States)
            if (state.Exists() && state.StateId == stateId) return state;
        return null;
    }

    /// <summary>Ends the current state and begins the one with that id; without such a state the context idles.</summary>
    public virtual void SetCurrentState(string stateId)
    {
        if (CurrentState.Exists())
        {
            CurrentState.OnEnd();
            PreviousStateId = CurrentState.StateId;
        }

        CurrentState = GetState(stateId);
        if (CurrentState.Exists()) CurrentState.OnBegin();
    }
}
