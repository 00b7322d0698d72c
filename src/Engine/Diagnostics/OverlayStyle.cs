namespace Orvel.Engine;

/// <summary>How a label, button or box of the developers' overlay looks. Make one and keep it: items of all frames can share it.</summary>
public sealed record OverlayStyle
{
    public static readonly OverlayStyle Usual = new();

    public Color TextColor { get; init; } = Color.White;

    /// <summary>The colour behind the text of boxes and buttons.</summary>
    public Color Fill { get; init; } = Color.Black.WithAlpha(0.6f);

    /// <summary>The height of the letters in pixels.</summary>
    public float FontSize { get; init; } = 16f;

    public bool IsBold { get; init; }

    /// <summary>Where the text stands in its area: (0, 0) is the upper left corner, (1, 1) the lower right one.</summary>
    public Vector2 Anchor { get; init; }
}
