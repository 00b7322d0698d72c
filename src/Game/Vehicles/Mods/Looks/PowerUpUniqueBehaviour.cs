namespace Orvel.Racing.Vehicles;

/// <summary>What a mod does beyond changing numbers. Its <see cref="BoostVisuals"/> passes it the moments of the mod's life.</summary>
public partial class PowerUpUniqueBehaviour : Component
{
    /// <summary>Null outside the stage, where a car is only shown.</summary>
    protected VehicleComponent? m_VehicleComponent;

    protected BoostVisuals? m_BoostVisual;
    protected VehicleVisual? m_VehicleVisual;

    public bool IsBehaviourActive { get; private set; }

    public virtual void Initialize(VehicleComponent? vehicleComponent, BoostVisuals boostVisual, VehicleVisual? vehicleVisual)
    {
        m_VehicleComponent = vehicleComponent;
        m_BoostVisual = boostVisual;
        m_VehicleVisual = vehicleVisual;
    }

    public virtual void UpdateBehaviour(float deltaTime)
    {
    }

    protected override void OnDestroy() => CleanUp();

    public virtual void CleanUp()
    {
        m_VehicleComponent = null;
        m_BoostVisual = null;
        m_VehicleVisual = null;
    }

    public virtual void ProcessShowPowerup()
    {
    }

    public virtual void ProcessHidePowerup()
    {
    }

    public virtual void ProcessRoadChanged(VerhicleRoadEvent roadEvent)
    {
    }

    /// <summary>Answers the seconds that the landing boost has to wait.</summary>
    public virtual float ProcessLandingBoostStarted() => 0f;

    public virtual void ProcessLandingBoostActivated()
    {
    }

    public virtual void ProcessLandingBoostEnded()
    {
    }

    protected virtual void ActivateBehaviour() => IsBehaviourActive = true;

    protected virtual void DeactivateBehaviour() => IsBehaviourActive = false;
}
