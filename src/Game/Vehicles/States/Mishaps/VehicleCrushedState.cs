namespace Orvel.Racing.Vehicles;

/// <summary>Squashed flat; the car drives on while it is still popping back into shape.</summary>
public sealed partial class VehicleCrushedState : VehicleSpecialStatusState
{
    /// <summary>Seconds until the car is flat.</summary>
    [Copied] public float m_CrushedAnimationDuration = 1f;

    /// <summary>Seconds for which it stays so.</summary>
    [Copied] public float m_PostCrushedWaitDuration = 1f;

    /// <summary>Seconds until it has its shape again.</summary>
    [Copied] public float m_RestoredAnimationDuration = 1f;

    /// <summary>The share of those in which it is still held.</summary>
    [Copied] public float m_RestoreDurationRatioAsStateDuration = 0.5f;

    private readonly ManualUpdateTimer m_WaitToRestoreTimer = NewTimer();

    public override float StateDuration => FlatSeconds + m_RestoredAnimationDuration;

    private float FlatSeconds => m_CrushedAnimationDuration + m_PostCrushedWaitDuration;

    public override void Initialize(MachineContext context)
    {
        base.Initialize(context);
        m_WaitToRestoreTimer.OnDone = Restore;
    }

    public override void StartState()
    {
        m_StateDuration = FlatSeconds + m_RestoredAnimationDuration * m_RestoreDurationRatioAsStateDuration;
        base.StartState();
        Animation.m_VehicleTransformAnimator.PlayCrushedAnimation(m_CrushedAnimationDuration, true);
        m_WaitToRestoreTimer.Start(FlatSeconds);
        CurrentVehicleContext.VehicleParticleSystemHandler.PlayParticles(eVFXType.CRUSHED);
    }

    public override void UpdateState(float deltaTime)
    {
        m_WaitToRestoreTimer.UpdateTimer(deltaTime);
        base.UpdateState(deltaTime);
    }

    protected override void ProcessStateEnded()
    {
        base.ProcessStateEnded();
        if (m_WaitToRestoreTimer.IsStarted) Restore();
        m_WaitToRestoreTimer.Stop();
    }

    private void Restore() => Animation.m_VehicleTransformAnimator.PlayCrushRestoredAnimation(m_RestoredAnimationDuration);
}
