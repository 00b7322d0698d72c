namespace Orvel.Racing.Core;

/// <summary>One state of a <see cref="MachineContext"/>. An override calls the base first.</summary>
public partial class MachineState : Behaviour
{
    /// <summary>What the machine finds the state by.</summary>
    [Copied] public string m_StateID = "";

    /// <summary>Ends by itself in its first late tick.</summary>
    [Copied] public bool m_AutoEndStateOnLateUpdate;

    /// <summary>Starts when this one ends; without one the machine rests.</summary>
    [Copied] public MachineState? m_NextState;

    protected MachineContext? m_MachineContext;

    /// <summary>Raised when the state ends, before the next one starts.</summary>
    [UniqueListeners] public partial event Action? OnStateEnded;

    public virtual string StateID => m_StateID;

    public bool IsStateActive { get; protected set; }

    public virtual void Initialize(MachineContext context) => m_MachineContext = context;

    public virtual void StartState()
    {
        IsStateActive = true;
        ShowDebugMessage("Start State");
        m_MachineContext?.TriggerStatusUpdatedCallback();
    }

    public virtual void UpdateState(float deltaTime) => ShowDebugMessage("Update State");

    public virtual void LateUpdateState(float deltaTime)
    {
        ShowDebugMessage("Late Update State");
        if (m_AutoEndStateOnLateUpdate) EndState();
    }

    /// <summary>The machine goes elsewhere, or is torn down.</summary>
    public virtual void CancelState()
    {
        IsStateActive = false;
        ShowDebugMessage("Cancel State");
        Release();
    }

    /// <summary>The state is done: the next one starts inside this call.</summary>
    public virtual void EndState()
    {
        IsStateActive = false;
        ShowDebugMessage("End State");
        SetNextState();
        Release();
    }

    public virtual void CleanUp() => ShowDebugMessage("Clean Up");

    public virtual MachineState? GetNextState() => m_NextState;

    /// <summary>Lets go of what the state held, however it is left. After an end the next state runs already.</summary>
    protected virtual void Release()
    {
    }

    protected virtual void SetNextState()
    {
        m_OnStateEnded?.Invoke();
        SetNextState(GetNextState());
    }

    protected virtual void SetNextState(MachineState? nextState) => m_MachineContext?.SetState(nextState);

    protected virtual void ShowDebugMessage(string message)
    {
        if (m_MachineContext is { m_ShowDebugMessages: true }) Log.Info($"State : {m_StateID} : {message}", this);
    }
}
