namespace Orvel.Racing.Races;

/// <summary>Lets the finish play out; the cars drive on by themselves.</summary>
public sealed partial class RacingModePayoffState : RacingModeState
{
    public const float TIME_END_COUNT = 2f;

    private readonly ManualUpdateTimer _timer = new(TIME_END_COUNT) { IsHandlingPauseManager = true };

    public override void StartState()
    {
        base.StartState();
        _timer.OnDone = () => Race.SetState(eRacingModeStateID.END);
        _timer.Start();
        Elements.StageFTUXHandler.StopAccelerationTapAnimation();
        foreach (var style in Race.RacingModeExperienceHandlers) style.SetPause(true);
        foreach (var listener in Race.RacingExperienceUIEventListeners) listener.Disconnect();
        for (var i = 0; i < Vehicles.NumberOfPlayerVehicles; i++)
        {
            var vehicle = Vehicles.GetPlayerVehicle(i)!;
            vehicle.VehicleContext.SetState(eVehicleStateID.AUTOPILOT);
            vehicle.m_VehicleSkinsHandler.IfExists()?.OnDespawn();
        }
    }

    public override void UpdateState(float deltaTime)
    {
        base.UpdateState(deltaTime);
        _timer.UpdateTimer(deltaTime);
    }

    protected override void StopState() => _timer.Stop();
}
