namespace Orvel.Racing.Vehicles;

/// <summary>The car has landed against the race's direction. It blinks, coasts, and crashes.</summary>
public sealed partial class VehicleWrongWayState : VehicleNormalRacingState
{
    public const float WRONG_WAY_BEHAVIOUR_DURATION = 2f;

    private readonly ManualUpdateTimer m_StateDurationTimer = NewTimer(WRONG_WAY_BEHAVIOUR_DURATION);

    public override void Initialize(MachineContext context)
    {
        base.Initialize(context);
        m_StateDurationTimer.OnDone = () => GoTo(eVehicleStateID.CRASH);
    }

    public override void StartState()
    {
        base.StartState();
        if (Vehicle.PlayerData is not null) GameEventDispatcher.DispatchEvent(new VehicleWrongWayGameEvent(Vehicle.PlayerID));
        Vehicle.m_VehicleLightController.PlayWrongWayVFX();
        m_StateDurationTimer.Restart();
    }

    public override void UpdateState(float deltaTime)
    {
        base.UpdateState(deltaTime);
        m_StateDurationTimer.UpdateTimer(deltaTime);
    }

    public override void TryAccelerate()
    {
    }

    public override void TryBoost()
    {
    }

    public override void OnBoostEnded()
    {
    }

    protected override void ProcessEndStateLogic()
    {
        base.ProcessEndStateLogic();
        m_StateDurationTimer.Stop();
        Vehicle.m_VehicleLightController.StopEffectColorVFX();
    }
}
