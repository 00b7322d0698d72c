using Orvel.Engine.UI;
using Orvel.Extensions;
using Orvel.SystemUi;

namespace Orvel.Legal;

/// <summary>Shows another picture while its button is pressed.</summary>
public sealed partial class PressedImageButtonEffect : OTKButtonEffect
{
    [Copied] public Image? _image;
    [Copied] public Texture2D? _pressedImage;

    private Sprite? _originalSprite;
    private Sprite? _pressedSprite;

    protected override void OnCreate()
    {
        base.OnCreate();
        _originalSprite = _image?.Sprite;
        _pressedSprite = _pressedImage?.ToSprite();
    }

    protected override void OnButtonPressed(IOTKButton button) => _image?.Sprite = _pressedSprite ?? _originalSprite;

    protected override void OnButtonReleased(IOTKButton button) => _image?.Sprite = _originalSprite;

    protected override void OnButtonDeselected(IOTKButton button) => _image?.Sprite = _originalSprite;
}
