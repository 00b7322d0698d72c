namespace Orvel.Racing.Core;

/// <summary>A car came onto a kind of road, or left it.</summary>
public sealed class VerhicleRoadEvent(
    VehicleComponent vehicleComponent,
    VerhicleRoadEvent.eEventType eventType,
    eRoadType roadType,
    eRoadPaintType roadLiquidType) : BaseGameEvent
{
    public enum eEventType
    {
        NONE = 0,
        ENTER = 1,
        LEAVE = 2,
    }

    public VehicleComponent VehicleComponent { get; private set; } = vehicleComponent;

    public eEventType EventType { get; private set; } = eventType;

    public eRoadType RoadType { get; private set; } = roadType;

    public eRoadPaintType RoadLiquidType { get; private set; } = roadLiquidType;

    /// <summary>Fills the event anew: a car keeps one for all the pieces that it drives over.</summary>
    public VerhicleRoadEvent Set(VehicleComponent vehicle, eEventType type, eRoadType road, eRoadPaintType paint)
    {
        VehicleComponent = vehicle;
        EventType = type;
        RoadType = road;
        RoadLiquidType = paint;
        return this;
    }

    public override void CleanUp()
    {
        base.CleanUp();
        VehicleComponent = null!;
    }
}
