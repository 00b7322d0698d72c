namespace Orvel.Racing.Grids;

/// <summary>A supercharged piece, and where it lies.</summary>
public sealed class SuperchargedTrackData
{
    public string m_TrackID = "";

    /// <summary>-1 while it is in the tray.</summary>
    public int m_TileOccupiedIndex = -1;
}
