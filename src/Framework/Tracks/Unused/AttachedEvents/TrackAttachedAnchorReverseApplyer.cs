namespace Orvel.Gameplay.Tracks.Track.AttachedEvents;

/// <summary>Turns all anchors below its object against their paths, for tools.</summary>
public sealed class TrackAttachedAnchorReverseApplyer : Component
{
    public void ReverseChildren()
    {
        foreach (var anchor in SceneObject.GetAllInChildren<TrackAttachedAnchor>(true)) anchor.IsReversed = true;
    }
}
