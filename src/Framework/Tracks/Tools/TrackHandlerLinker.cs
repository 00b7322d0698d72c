namespace Orvel.Gameplay.Tracks.Utilities.Tools;

/// <summary>A button and the path that it switches.</summary>
[Record]
public sealed partial class TrackHandlerLinker
{
    public TrackHandlerButton Button = null!;
    public TrackPath Path = null!;
}
