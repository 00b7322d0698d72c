namespace Orvel.Engine.UI;

[Flags]
public enum FontStyle
{
    Normal = 0,
    Bold = 1,
    Italic = 2,
    BoldAndItalic = 3,
}

/// <summary>How a label sets its text.</summary>
public record struct FontData()
{
    /// <summary>The letters; null for the house's usual ones.</summary>
    public Font? Font = null;

    /// <summary>In units.</summary>
    public int FontSize = 32;

    public FontStyle FontStyle = FontStyle.Normal;

    /// <summary>Where the text stands in its rectangle.</summary>
    public TextAnchor Alignment = TextAnchor.UpperLeft;

    /// <summary>Takes the largest size between <see cref="MinSize"/> and <see cref="MaxSize"/> at which the text fits with its words whole.</summary>
    public bool BestFit = false;

    public int MinSize = 10;

    public int MaxSize = 40;

    /// <summary>Understands the tags b, i, color, size and link.</summary>
    public bool RichText = true;

    /// <summary>Off, a line goes on beyond the rectangle's side.</summary>
    public bool Wraps = true;

    /// <summary>Leaves out the lines that reach below the rectangle; the first one always stays.</summary>
    public bool Truncates = false;

    /// <summary>A factor on the distance of lines.</summary>
    public float LineSpacing = 1f;

    /// <summary>The size of the letters where there is room.</summary>
    public readonly int FullSize => BestFit ? MaxSize : FontSize;

    /// <summary>The same for a <see cref="TextLayout"/>, at a size and for a rectangle of that width.</summary>
    public readonly TextFormat Format(float size, float width) => new(
        Font ?? Engine.Font.Rounded, MathF.Max(1f, size), (TextAlignment)((int)Alignment % 3),
        LineSpacing, Wraps ? MathF.Max(width, 0f) : 0f, RichText, MathF.Max(1f, size),
        IsBold: (FontStyle & FontStyle.Bold) != 0, IsItalic: (FontStyle & FontStyle.Italic) != 0);
}
