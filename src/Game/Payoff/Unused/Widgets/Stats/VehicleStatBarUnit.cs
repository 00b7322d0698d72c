using Orvel.Sprites;

namespace Orvel.Racing.RacePayoff;

/// <summary>A notch of a <see cref="VehicleStatBar"/>.</summary>
public sealed partial class VehicleStatBarUnit : Component
{
    [Copied] public OrvelSprite? m_Sprite;

    public enum eState
    {
        NONE = 0,
        EMPTY = 1,
        FULL = 2,
        NEW = 3,
    }

    public eState State
    {
        get;
        set => VehicleStatIcon.Show(m_Sprite, (field = value) switch
        {
            eState.EMPTY => "StatBox_NotchEmpty",
            eState.FULL => "StatBox_NotchFill",
            eState.NEW => "StatBox_NotchFill_NEW",
            _ => "",
        });
    }
}
