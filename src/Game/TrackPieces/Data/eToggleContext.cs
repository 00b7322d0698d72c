namespace Orvel.Racing.TrackPieces;

/// <summary>Where a visual is seen.</summary>
public enum eToggleContext
{
    NONE = 0,
    BUILDER = 1,
    RACE = 2,
    TRAY = 3,
    PREVIEW = 4,
}
