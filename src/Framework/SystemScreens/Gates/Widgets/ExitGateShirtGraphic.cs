using Orvel.SystemUi;

namespace Orvel.AgeGates;

/// <summary>The print on a shirt.</summary>
public sealed partial class ExitGateShirtGraphic : Component
{
    [Copied] public OTKImage? _targetImage;

    public void SetSprite(Texture texture)
    {
        _targetImage?.SetTexture(texture);
        SetAlpha(1f);
    }

    public void SetAlpha(float alpha) => _targetImage?.Color = _targetImage.Color.WithAlpha(alpha);
}
