namespace Orvel.Racing.Vehicles;

/// <summary>What a kind of road does to a car.</summary>
public sealed partial class TerrainStatsModifier : StatsModifiers
{
    [Copied] public eRoadType m_RoadType;
}
