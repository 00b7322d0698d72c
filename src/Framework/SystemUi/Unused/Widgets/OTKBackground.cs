namespace Orvel.SystemUi;

/// <summary>Shows the image of its object in the style's background colour, while it is enabled.</summary>
[Needs(typeof(OTKImage))]
public sealed partial class OTKBackground : Behaviour, IOTKStylable<OTKStyleResource>
{
    [Copied] public OTKStyleResource? _style;

    public OTKStyleResource? Style
    {
        set => SetStyle(value);
    }

    public void SetStyle(OTKStyleResource? style)
    {
        if (!style.Exists()) return;
        _style = style;
        Get<OTKImage>()?.Color = style.BackgroundColor;
    }

    protected override void OnCreate() => SetStyle(_style);

    protected override void OnEnable() => Get<OTKImage>()?.Enabled = Enabled;

    protected override void OnDisable() => Get<OTKImage>()?.Enabled = Enabled;
}
