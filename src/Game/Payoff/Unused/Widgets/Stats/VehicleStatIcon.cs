using Orvel.Sprites;

namespace Orvel.Racing.RacePayoff;

/// <summary>The picture of a skill.</summary>
public sealed partial class VehicleStatIcon : Component
{
    [Copied] public OrvelSprite? m_Sprite;

    /// <summary>The pictures' names; an empty one hides the icon.</summary>
    [Copied] public string m_AccelerationSpriteID = "IconAcceleration", m_BlastSpriteID = "IconBlast", m_SpeedSpriteID = "IconTopSpeed";

    public VehicleSkill.eType Type
    {
        get;
        set => Show(m_Sprite, (field = value) switch
        {
            VehicleSkill.eType.ACCELERATION => m_AccelerationSpriteID,
            VehicleSkill.eType.BLAST => m_BlastSpriteID,
            VehicleSkill.eType.SPEED => m_SpeedSpriteID,
            _ => "",
        });
    }

    internal static void Show(OrvelSprite? sprite, string picture)
    {
        ArgumentNullException.ThrowIfNull(sprite);
        sprite.SceneObject.SetActive(picture.Length > 0);
        if (picture.Length > 0) sprite.SwitchSprite(picture);
    }
}
