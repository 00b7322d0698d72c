namespace Orvel.Racing.Vehicles;

/// <summary>What a group of a vehicle's particles is for.</summary>
public enum eVFXType
{
    NONE = 0,
    DRIFTING = 1,
    GRINDING = 2,
    ON_ROAD_VFX = 3,
    CRASH = 4,
    BOOST_READY = 5,
    CRUSHED = 6,
    RACE_START_CHARGING = 7,
}
