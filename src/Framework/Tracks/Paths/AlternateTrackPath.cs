namespace Orvel.Gameplay.Tracks;

/// <summary>A path that can take another's place, with the name to ask for it.</summary>
[Record]
public sealed partial class AlternateTrackPath
{
    public string PathName = "";

    public TrackPath? Path;
}
