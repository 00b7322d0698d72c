namespace Orvel.Gameplay.Tracks;

/// <summary>Where a track begins.</summary>
[Record]
public sealed partial class TrackData
{
    public Transform? StartPoint;
}
