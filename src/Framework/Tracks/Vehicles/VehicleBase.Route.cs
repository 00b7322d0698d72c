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

    private void DropFirstOfRoute()
    {
        ForceStopBackwards = false;
        DestinationPathIds.RemoveAt(0);
    }

    // A route begins with the path that it was planned on; taking that again would turn the vehicle round.
    private void SkipOwnPathOfRoute()
    {
        while (DestinationPathIds is [var first, ..] && first == CurrentTrackPath?.ID) DropFirstOfRoute();
    }

    // A look must not use up the route, or the move that follows would take another way.
    private TrackPath? PeekNextTrackPath()
    {
        SkipOwnPathOfRoute();
        return DestinationPathIds is [var first, ..] ? TrackController.Instance.GetTrackPath(first) : GetNextTrackPath();
    }
}
