using Orvel.Engine.UI;

namespace Orvel.SystemUi;

/// <summary>Colours a field and the text in it.</summary>
public sealed partial class TextFieldStyler : Component, IOTKStylable<OTKStyleResource>
{
    [Copied] public Graphic? _background;

    [Copied] public Graphic? _text;

    public OTKStyleResource? Style
    {
        set
        {
            if (!value.Exists()) return;
            if (_background.Exists()) _background.Color = value.NeutralColor;
            if (_text.Exists()) _text.Color = value.TextColor;
        }
    }
}
