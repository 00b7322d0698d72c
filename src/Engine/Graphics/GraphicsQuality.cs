namespace Orvel.Engine;

public enum ShadowQuality
{
    None,
    Hard,
    Soft,
}

/// <summary>What is done about the steps in slanted edges.</summary>
public enum EdgeQuality
{
    AsDrawn,

    /// <summary>Smoothed on the picture's way into the window: a tenth of what several samples cost a processor.</summary>
    Filtered,

    /// <summary>Several samples a pixel.</summary>
    Multisampled,
}

/// <summary>What pictures may cost; weaker machines get less.</summary>
public sealed class GraphicsQuality
{
    private int _textureLimit;

    public ShadowQuality Shadows { get; set; } = ShadowQuality.Soft;

    /// <summary>Holds for the picture at once, and for render textures that are made from then on.</summary>
    public EdgeQuality Edges { get; set; }

    /// <summary>The side of the sun's shadow picture, in pixels.</summary>
    public int ShadowSize { get; set; } = 2048;

    /// <summary>
    /// How many times the sides of textures are halved before they go to the graphics hardware; those that are shown change at once.
    /// </summary>
    public int TextureLimit
    {
        get => _textureLimit;
        set => _textureLimit = Math.Clamp(value, 0, 8);
    }
}
