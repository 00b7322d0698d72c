namespace Orvel.SystemUi;

/// <summary>Gives a button the colours of the style.</summary>
public sealed partial class ButtonStyler : Component, IOTKStylable<OTKStyleResource>
{
    [Copied] public OTKButton? _button;

    [Copied] public bool _isBackgroundStyled = true;

    [Copied] public bool _isForegroundStyled = true;

    public OTKStyleResource? Style
    {
        set
        {
            if (!_button.Exists() || !value.Exists() || !OTKStyleResource.ShouldStyleBackground(_button.ActiveStyleMask)) return;
            if (_isBackgroundStyled) _button.BackgroundColors = value.ButtonColors;
            if (_isForegroundStyled) _button.ForegroundColors = value.ButtonTextColors;
        }
    }
}
