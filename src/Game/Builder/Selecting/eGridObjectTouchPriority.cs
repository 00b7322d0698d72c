namespace Orvel.Racing.Builder;

/// <summary>The order in which behaviours hear that a piece is let go. Each place takes one of them, the last any number.</summary>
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
