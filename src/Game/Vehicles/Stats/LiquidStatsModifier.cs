namespace Orvel.Racing.Vehicles;

/// <summary>What paint on the road does to a car.</summary>
public sealed partial class LiquidStatsModifier : StatsModifiers
{
    [Copied] public eRoadPaintType m_RoadLiquidType;
}
