namespace Orvel.Racing.Rendering;

/// <summary>What a prop does while it stands beside the road.</summary>
public partial class PropsAnimation : Behaviour
{
    /// <summary>Plays as soon as the prop stands.</summary>
    [Copied] public bool m_PlayAnimOnSpawn = true;

    protected GridObject? m_GridObject;

    public virtual void Initialize(GridObject gridObject)
    {
        m_GridObject = gridObject;
        if (m_PlayAnimOnSpawn) PlayAnimation();
    }

    public virtual void CleanUp()
    {
    }

    /// <summary>Starts to listen to the pieces around it; they change with every validation of the race.</summary>
    public virtual void AttachCallbacks()
    {
    }

    public virtual void DetachCallbacks()
    {
    }

    public virtual void PlayAnimation()
    {
    }

    protected virtual void OnTrackSpaceEventTriggered(VehicleComponent vehicleComponent)
    {
    }
}
