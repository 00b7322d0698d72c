namespace Orvel.Racing.Vehicles;

/// <summary>Something that a vehicle does for a while. It chooses the mode of the simulation, the modifiers, and what a press means.</summary>
public partial class VehicleState : MachineState
{
    /// <summary>One of <see cref="eVehicleStateID"/>.</summary>
    [Copied] public string m_VehicleStateID = "";

    /// <summary>The ids of the states that may replace this one; when empty, all may.</summary>
    [Copied] public List<string> m_CanBeInterruptedBy = [];

    /// <summary>Asks for an id of the state's own beside that one, which <see cref="OnValidate"/> refuses.</summary>
    [Copied] public bool m_ShowStateIdInEditor;

    /// <summary>Ends the state when it runs out.</summary>
    protected readonly ManualUpdateTimer m_ModifierTimeout = NewTimer();

    public VehicleContext CurrentVehicleContext { get; private set; } = null!;

    public virtual bool IsSendingEventStateChanged => true;

    protected VehicleComponent Vehicle => CurrentVehicleContext.VehicleComponent;

    protected VehicleSimulationController Simulation => CurrentVehicleContext.VehicleSimulationController;

    protected VehicleSimulationData Data => Simulation.VehicleSimulationData;

    protected VehicleStatsHandler Stats => CurrentVehicleContext.VehicleStatsHandler;

    protected PowerUpController Boost => CurrentVehicleContext.BoostController;

    protected VehicleAnimationController Animation => CurrentVehicleContext.VehicleAnimationController;

    public override void Initialize(MachineContext context)
    {
        base.Initialize(context);
        CurrentVehicleContext = (VehicleContext)context;
        m_StateID = m_VehicleStateID;
        m_ModifierTimeout.OnDone = EndState;
    }

    public override void StartState()
    {
        base.StartState();
        AddModifiers();
        UpdateSimulationController();
        SendStateChangedEvent();
    }

    public override void UpdateState(float deltaTime)
    {
        base.UpdateState(deltaTime);
        Animation.UpdateAnimations(Data.CurrentVelocity, deltaTime);
        if (!m_ModifierTimeout.IsStarted) return;
        m_ModifierTimeout.UpdateTimer(deltaTime);
        OnModifierTimeoutUpdated(deltaTime);
    }

    public override void CleanUp()
    {
        base.CleanUp();
        ForgetVehicle();
    }

    protected override void SetNextState(MachineState? nextState) =>
        GoTo(Vehicle.IsInBuilderMode ? eVehicleStateID.AUTOPILOT : GetNextVehicleStateId());

    public bool CanBeInterruptedBy(string nextStateID) => m_CanBeInterruptedBy.Count == 0 || m_CanBeInterruptedBy.Contains(nextStateID);

    /// <summary>Content calls it when a state is built.</summary>
    public virtual void OnValidate()
    {
        if (!m_ShowStateIdInEditor) return;
        m_ShowStateIdInEditor = false;
        ShowDebugMessage("[VehicleState] Vehicle states do not allow users to custom set their state id through the parent's text field!");
    }

    public virtual void Pause()
    {
    }

    public virtual void Resume()
    {
    }

    public virtual void TryAccelerate()
    {
    }

    public virtual void TryBoost()
    {
    }

    public virtual void TryFlip()
    {
    }

    public virtual void OnBoostEnded() => EndState();

    public virtual void ProcessGridObjectDragBegan(GridObject gridObject)
    {
    }

    public virtual void ProcessGridObjectDragEnded(GridObject gridObject)
    {
    }

    /// <summary>Drops what the state remembers of its vehicle from one time to the next.</summary>
    internal virtual void ForgetVehicle() => m_ModifierTimeout.Stop();

    /// <summary>A timer that stands still while the game is paused.</summary>
    protected static ManualUpdateTimer NewTimer(float seconds = 0f) => new(seconds) { IsHandlingPauseManager = true };

    protected virtual eVehicleStateID GetNextVehicleStateId() => eVehicleStateID.NORMAL_RACING;

    protected virtual void AddModifiers()
    {
    }

    protected virtual void UpdateSimulationController()
    {
    }

    protected virtual void RemoveModifiers() => m_ModifierTimeout.Stop();

    protected virtual void OnModifierTimeoutUpdated(float deltaTime)
    {
    }

    protected virtual void SendStateChangedEvent()
    {
        if (IsSendingEventStateChanged) Announce(m_VehicleStateID);
    }

    /// <summary>Runs when the state is over, whether it ended by itself or was replaced.</summary>
    protected virtual void OnLeft()
    {
    }

    protected void GoTo(string stateID) => CurrentVehicleContext.SetState(stateID);

    protected void Announce(string stateID, bool isActivated = true) =>
        GameEventDispatcher.DispatchEvent(new VehicleContextChangeStateEvent(Vehicle, stateID, isActivated));

    protected void DriveOnTrack()
    {
        Simulation.ChangeSimulationMode(eSimulationMode.TRACK_BASED);
        Stats.UpdateSimulatorStats();
    }

    protected void Shield(StatsModifiers? shield)
    {
        if (!shield.Exists()) return;
        Stats.AddModifier(shield);
        Animation.PlayInvincibilityFX(shield.m_Duration);
    }

    // When the stage is torn down, the vehicle may have gone before its machine.
    protected override void Release()
    {
        if (!Vehicle.Exists()) return;
        RemoveModifiers();
        OnLeft();
    }
}
