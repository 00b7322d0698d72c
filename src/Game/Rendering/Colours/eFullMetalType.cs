namespace Orvel.Racing.Rendering;

public enum eFullMetalType
{
    BLUE_FLAME = 0,
    GOLD = 1,
    NONE = 2,
}
