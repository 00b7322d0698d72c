namespace Orvel.Racing.Races;

/// <summary>Lets the finish play out; the cars drive on by themselves, except over the end of an open track.</summary>
public sealed partial class RacingModePayoffState : RacingModeState
{
    public const float TIME_END_COUNT = 2f;

    /// <summary>Seconds for which the children's cars are seen before they dissolve.</summary>
    [Copied] public float m_DespawnDelay;

    private readonly ManualUpdateTimer _timer = new(TIME_END_COUNT) { IsHandlingPauseManager = true };
    private readonly ManualUpdateTimer _despawnTimer = new() { IsHandlingPauseManager = true };
    private readonly List<VehicleComponent> _flying = [];

    public override void StartState()
    {
        base.StartState();
        (_timer.OnDone, _despawnTimer.OnDone) = (() => Race.SetState(eRacingModeStateID.END), Despawn);
        _timer.Start();
        _despawnTimer.Start(m_DespawnDelay);
        Elements.StageFTUXHandler.StopAccelerationTapAnimation();
        foreach (var style in Race.RacingModeExperienceHandlers) style.SetPause(true);
        foreach (var listener in Race.RacingExperienceUIEventListeners) listener.Disconnect();
        for (var i = 0; i < Vehicles.NumberOfPlayerVehicles; i++) DriveOn(Vehicles.GetPlayerVehicle(i)!);
        if (!Elements.RaceConfigurationManager.IsTrackLooping) GameEventDispatcher.AddEventHandler<RaceEndGameEvent>(StopAtLine);
    }

    public override void UpdateState(float deltaTime)
    {
        base.UpdateState(deltaTime);
        for (var i = _flying.Count - 1; i >= 0; i--)
            if (_flying[i].m_VehicleSimulationController.IsOnTrack) Land(i);
        _despawnTimer.UpdateTimer(deltaTime);
        _timer.UpdateTimer(deltaTime);
    }

    protected override void StopState()
    {
        GameEventDispatcher.RemoveEventHandler<RaceEndGameEvent>(StopAtLine);
        _flying.Clear();
        _timer.Stop();
        _despawnTimer.Stop();
    }

    // An open track ends behind its line, and nothing leads back to the start any more.
    private void StopAtLine(RaceEndGameEvent crossing)
    {
        _flying.Remove(crossing.Vehicle);
        crossing.Vehicle.VehicleContext.SetState(eVehicleStateID.STOP);
    }

    private void DriveOn(VehicleComponent vehicle)
    {
        var (race, car) = (Elements.RaceConfigurationManager, vehicle.VehicleContext);
        var isAtLine = !race.IsTrackLooping && (vehicle.LapsCompleted >= race.RaceMaxLaps || car.IsIn(eVehicleStateID.WARP_TO_START));
        // The autopilot knows only roads: it would hold the car in the air.
        if (!isAtLine && vehicle.m_VehicleSimulationController.Flight is not null) _flying.Add(vehicle);
        else car.SetState(isAtLine ? eVehicleStateID.STOP : eVehicleStateID.AUTOPILOT);
    }

    private void Land(int index)
    {
        _flying[index].VehicleContext.SetState(eVehicleStateID.AUTOPILOT);
        _flying.RemoveAt(index);
    }

    private void Despawn()
    {
        for (var i = 0; i < Vehicles.NumberOfPlayerVehicles; i++) Vehicles.GetPlayerVehicle(i)!.m_VehicleSkinsHandler.IfExists()?.OnDespawn();
    }
}
