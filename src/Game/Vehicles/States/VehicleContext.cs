using Orvel.Gameplay.Tracks;
using Keys = Orvel.Racing.Core.MachineContextInitKeys.VehicleContext;

namespace Orvel.Racing.Vehicles;

/// <summary>A vehicle's state machine: the one way by which buttons, obstacles, the race and the builder act on it.</summary>
public sealed partial class VehicleContext : MachineContext
{
    public VehicleController VehicleController { get; private set; } = null!;
    public VehicleSimulationController VehicleSimulationController { get; private set; } = null!;
    public VehicleAnimationController VehicleAnimationController { get; private set; } = null!;
    public VehicleStatsHandler VehicleStatsHandler { get; private set; } = null!;
    public VehicleComponent VehicleComponent { get; private set; } = null!;
    public PowerUpController BoostController { get; private set; } = null!;

    /// <summary>Of the autopilot zone that the vehicle is in.</summary>
    public TrackMarkers? TrackMarkers { get; private set; }

    private bool m_IsPaused;

    public VehicleParticleSystemHandler VehicleParticleSystemHandler => VehicleComponent.m_VehicleParticleSystemHandler;

    public VehicleState? CurrentVehicleState => CurrentState as VehicleState;

    /// <summary>False once its vehicle is gone; then it can serve another.</summary>
    public bool IsInUse => VehicleController.Exists() || VehicleSimulationController.Exists() || VehicleAnimationController.Exists() ||
        VehicleStatsHandler.Exists() || VehicleComponent.Exists() || BoostController.Exists();

    /// <summary>In a race: on a road that the race doesn't take, or against its direction.</summary>
    public bool IsAstray => VehicleComponent is { IsInRaceMode: true, VehicleBase: var car } &&
        car.CurrentTrackPath.Piece()?.IsVehicleInValidPathAndDirection(car.IsTowardEndOfTrackPath) == false;

    public static Dictionary<string, object?> ParametersOf(VehicleComponent vehicle) => new()
    {
        [Keys.INIT_VEHICLE_COMPONENT_KEY] = vehicle,
        [Keys.INIT_VEHICLE_CONTROLLER_KEY] = vehicle.m_VehicleController,
        [Keys.INIT_VEHICLE_SIMULATION_CONTROLLER_KEY] = vehicle.m_VehicleSimulationController,
        [Keys.INIT_VEHICLE_ANIMATION_CONTROLLER_KEY] = vehicle.m_VehicleAnimationController,
        [Keys.INIT_VEHICLE_STATS_HANDLER_KEY] = vehicle.m_VehicleStatsHandler,
        [Keys.INIT_VEHICLE_BOOST_CONTROLLER_KEY] = vehicle.m_BoostController,
    };

    public override void Initialize(Dictionary<string, object?>? parameters)
    {
        VehicleComponent = Read(parameters, Keys.INIT_VEHICLE_COMPONENT_KEY, VehicleComponent);
        VehicleController = Read(parameters, Keys.INIT_VEHICLE_CONTROLLER_KEY, VehicleController);
        VehicleSimulationController = Read(parameters, Keys.INIT_VEHICLE_SIMULATION_CONTROLLER_KEY, VehicleSimulationController);
        VehicleAnimationController = Read(parameters, Keys.INIT_VEHICLE_ANIMATION_CONTROLLER_KEY, VehicleAnimationController);
        VehicleStatsHandler = Read(parameters, Keys.INIT_VEHICLE_STATS_HANDLER_KEY, VehicleStatsHandler);
        BoostController = Read(parameters, Keys.INIT_VEHICLE_BOOST_CONTROLLER_KEY, BoostController);
        GameEventDispatcher.AddEventHandler<UIButtonFiredEvent>(ProcessUIButtonFiredEvent);
        base.Initialize(parameters);
        // A machine that served another vehicle starts as a new one does.
        if (CurrentState is null && m_StartMachineOnInitialize && m_InitialState.Exists()) SetState(m_InitialState);
    }

    protected override void OnFrame()
    {
        if (!m_IsPaused) base.OnFrame();
    }

    protected override void OnLateFrame()
    {
        if (!m_IsPaused) base.OnLateFrame();
    }

    protected override void OnDestroy()
    {
        GameEventDispatcher.RemoveEventHandler<UIButtonFiredEvent>(ProcessUIButtonFiredEvent);
        base.OnDestroy();
    }

    /// <summary>Lets go of the vehicle at once.</summary>
    public void CleanUp()
    {
        Halt();
        (VehicleController, VehicleSimulationController, VehicleAnimationController) = (null!, null!, null!);
        (VehicleStatsHandler, VehicleComponent, BoostController) = (null!, null!, null!);
    }

    /// <summary>A change that the current state doesn't allow is dropped.</summary>
    public override void SetState(MachineState? state)
    {
        if (state is null || CurrentVehicleState?.CanBeInterruptedBy(state.StateID) != false) base.SetState(state);
    }

    public bool IsIn(eVehicleStateID state) => CurrentState?.StateID == state.Value;

    public void TryAccelerate() => CurrentVehicleState?.TryAccelerate();

    public void TryBoost()
    {
        if (VehicleSimulationController.IsOnTrack) VehicleComponent.ReportStyle(eStyleActionID.USE_BLAST);
        else if (VehicleSimulationController.Flight is not null) VehicleComponent.ReportStyle(eStyleActionID.USE_BLAST_AIR);
        CurrentVehicleState?.TryBoost();
    }

    public void TryFlip() => CurrentVehicleState?.TryFlip();

    public void ProcessGridObjectDragBegan(GridObject gridObject) => CurrentVehicleState?.ProcessGridObjectDragBegan(gridObject);

    public void ProcessGridObjectDragEnded(GridObject gridObject) => CurrentVehicleState?.ProcessGridObjectDragEnded(gridObject);

    /// <summary>Throws the vehicle into the air from a standstill; gravity rests while the push lasts.</summary>
    public void TriggerKnockOutState(Vector3 externalAcceleration, float duration)
    {
        // A preview's unseen car has no board to fly over.
        if (!VehicleComponent.SceneObject.IsActive) return;
        var data = VehicleSimulationController.VehicleSimulationData;
        (data.CurrentVelocity, data.CurrentVelocityVector) = (0f, Vector3.Zero);
        VehicleSimulationController.SetExternalAcceleration(externalAcceleration - Vector3.UnitY * VehicleSimulationConstants.GRAVITY_ACCELERATION, duration, true);
        SetState(eVehicleStateID.KNOCK_OUT);
    }

    public void TriggerAutopilot(TrackMarkers trackMarkers)
    {
        TrackMarkers = trackMarkers;
        SetState(eVehicleStateID.TRACK_SPECIFIC_AUTOPILOT);
    }

    /// <summary>Gives the wheel back. A car that a flight, a crash, the finish line or a new start has taken from the zone stays with that.</summary>
    public void DisableAutopilot()
    {
        TrackMarkers = null;
        if (!IsIn(eVehicleStateID.TRACK_SPECIFIC_AUTOPILOT)) return;
        if (IsAstray) SetState(eVehicleStateID.WRONG_WAY);
        else SetState(VehicleComponent.IsInRaceMode ? eVehicleStateID.NORMAL_RACING : eVehicleStateID.AUTOPILOT);
    }

    public StatsModifiers? GetBoostModifier() => (GetState(eVehicleStateID.SPEED_BOOST) as VehicleSpeedBoostState)?.m_BoostModifier;

    public void AttachToTrack(TrackPath path, Vector3 attachPosition, bool resetVehicleStatsPreAttach, bool changeVehicleStatePostAttach, bool isRespawn)
    {
        if (resetVehicleStatsPreAttach)
        {
            VehicleSimulationController.ResetVehicleParameters();
            VehicleSimulationController.ChangeSimulationMode(eSimulationMode.NONE);
        }

        VehicleController.AttachToTrack(path, attachPosition);
        if (IsAstray) SetState(eVehicleStateID.WRONG_WAY);
        else if (changeVehicleStatePostAttach && VehicleComponent.IsInBuilderMode) SetState(eVehicleStateID.AUTOPILOT);
        else if (changeVehicleStatePostAttach) SetState(VehicleComponent.IsInRaceMode && !isRespawn ? eVehicleStateID.LANDING_BOOST : eVehicleStateID.NORMAL_RACING);
    }

    public void ChangeToBuilderMode() => SetState(eVehicleStateID.AUTOPILOT);

    public void ChangeToRacingMode() => SetState(eVehicleStateID.NORMAL_RACING);

    public void PauseState()
    {
        m_IsPaused = true;
        CurrentVehicleState?.Pause();
    }

    public void ResumeState()
    {
        m_IsPaused = false;
        CurrentVehicleState?.Resume();
    }

    /// <summary>Ends what the vehicle was doing and forgets it, so that the next vehicle inherits nothing.</summary>
    internal void Halt()
    {
        GameEventDispatcher.RemoveEventHandler<UIButtonFiredEvent>(ProcessUIButtonFiredEvent);
        if (CurrentState is { IsStateActive: true } running) running.CancelState();
        (m_CurrentState, PreviousStateID, TrackMarkers, m_IsPaused) = (null, "", null, false);
        foreach (var state in m_States) (state as VehicleState)?.ForgetVehicle();
    }

    private static T Read<T>(Dictionary<string, object?>? parameters, string key, T present) where T : class =>
        parameters is not null && parameters.TryGetValue(key, out var value) ? (value as T)! : present;

    private void ProcessUIButtonFiredEvent(UIButtonFiredEvent press)
    {
        if (VehicleComponent.Exists() && press.PlayerID == VehicleComponent.PlayerID && press.ButtonType == UIButtonFiredEvent.eButtonType.ACCELERATE)
            TryAccelerate();
    }
}
