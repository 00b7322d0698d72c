namespace Orvel.Gameplay.Tracks.Track.AttachedEvents;

/// <summary>A place on a path that a tool points at, with its place on the screen and its distance from the pointer.</summary>
public sealed record TrackAttachedAnchorPosition(
    TrackPath? TrackPath, Vector3 TrackPathPointPosition, Vector2 TrackPathPointGUIPosition, float DistanceFromMouse);
