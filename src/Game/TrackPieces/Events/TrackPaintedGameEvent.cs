namespace Orvel.Racing.Core;

/// <summary>A piece of road was painted.</summary>
public sealed class TrackPaintedGameEvent(TrackPieceComponent trackPieceComponent, eRoadPaintType roadPaintType) : BaseGameEvent
{
    public TrackPieceComponent TrackPieceComponent { get; private set; } = trackPieceComponent;

    public eRoadPaintType RoadPaintType { get; } = roadPaintType;

    public override void CleanUp()
    {
        base.CleanUp();
        TrackPieceComponent = null!;
    }
}
