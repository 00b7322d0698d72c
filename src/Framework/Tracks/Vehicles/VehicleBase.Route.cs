namespace Orvel.Gameplay.Tracks.Vehicle;

public partial class VehicleBase
{
    public virtual void ClearDestinationPathIds()
    {
        CurrentTrackIndex = 0;
        DestinationPathIds.Clear();
    }

    /// <summary>Appends the current path and then the given ones; what was planned before stays in front.</summary>
    public virtual void SetDestinationPathIds(List<string> ids)
    {
        if (CurrentTrackPath.Exists()) DestinationPathIds.Add(CurrentTrackPath.ID);
        DestinationPathIds.AddRange(ids);
    }

    public virtual void AddDestinationPathId(string id) => DestinationPathIds.Add(id);

    public virtual void AddDestinationPathIds(List<string> ids) => DestinationPathIds.AddRange(ids);
}
