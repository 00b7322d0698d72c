namespace Orvel.Racing.TrackPieces;

/// <summary>A saw on an arm.</summary>
public sealed class TrackObstacleVerticalSawComponent : TrackObstacleVerticalAnimatedComponent;
