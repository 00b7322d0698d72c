namespace Orvel.Racing.Builder;

/// <summary>The cells of a group of tray items: two columns of three.</summary>
public enum eTetrisGroupPosition
{
    UPPER_LEFT = 0,
    UPPER_RIGHT = 1,
    MIDDLE_LEFT = 2,
    MIDDLE_RIGHT = 3,
    LOWER_LEFT = 4,
    LOWER_RIGHT = 5,
}
