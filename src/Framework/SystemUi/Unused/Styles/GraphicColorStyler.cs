using Orvel.Engine.UI;
using Orvel.Extensions;

namespace Orvel.SystemUi;

/// <summary>Gives a graphic one colour of the style.</summary>
public sealed partial class GraphicColorStyler : Component, IOTKStylable<OTKStyleResource>
{
    public enum ColorType
    {
        Default = 0,
        Neutral = 1,
        NeutralInverted = 2,
        Primary = 3,
        PrimaryInverted = 4,
        Text = 5,
        TextInverted = 6,
    }

    [Copied] public Graphic? _target;

    [Copied] public ColorType _colorType;

    public OTKStyleResource? Style
    {
        set
        {
            if (value.Exists() && _target.Exists()) _target.Color = GetColor(value, _colorType);
        }
    }

    public static Color32 GetColor(OTKStyleResource style, ColorType type) => type switch
    {
        ColorType.Neutral => style.NeutralColor,
        ColorType.NeutralInverted => style.NeutralColor.Invert(),
        ColorType.Primary => style.PrimaryColor,
        ColorType.PrimaryInverted => style.PrimaryColor.Invert(),
        ColorType.TextInverted => style.TextColor.Invert(),
        _ => style.TextColor,
    };
}
