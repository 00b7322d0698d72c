namespace Orvel.Racing.Builder;

/// <summary>The order in which behaviours are called when a piece is dropped. Each value can only be used once, except <see cref="NONE"/>.</summary>
public enum eGridObjectTouchPriority
{
    GARBAGE_ZONE_UI = 0,
    GARBAGE_ZONE_GRID = 1,
    FTUX = 2,
    UI = 3,
    CAMERA = 4,
    RACE_VALIDATION = 5,
    NONE = 6,
}
