namespace Orvel.Racing.TrackPieces;

/// <summary>Something on a piece that answers when a vehicle comes onto it.</summary>
public abstract class BaseTrackSpaceEvent : Component
{
    protected GridObjectComponent? m_GridObjectComponent;

    public abstract void TriggerTrackSpaceEvent(VehicleComponent vehicleComponent);

    public virtual void Initialize(GridObjectComponent gridObjectComponent) => m_GridObjectComponent = gridObjectComponent;

    public virtual void CleanUp()
    {
    }

    public virtual void UpdateEvent(float deltaTime)
    {
    }
}
