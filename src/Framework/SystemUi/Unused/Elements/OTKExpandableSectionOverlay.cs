using Orvel.Engine.UI;

namespace Orvel.SystemUi;

/// <summary>Gives the graphics that cover a section's edges the colour of the screen's background.</summary>
public sealed partial class OTKExpandableSectionOverlay : Component, IOTKStylable<OTKStyleResource>
{
    [Copied] public List<Graphic?> _images = [];

    [Copied] private Color _color = Color.White;

    public OTKStyleResource? Style
    {
        set => SetStyle(value);
    }

    public Color Color { get => _color; set => SetColor(value); }

    public void SetStyle(OTKStyleResource? style)
    {
        if (style.Exists()) SetColor(style.BackgroundColor);
    }

    public void SetColor(Color color)
    {
        _color = color;
        foreach (var image in _images) image.IfExists()?.Color = color;
    }
}
