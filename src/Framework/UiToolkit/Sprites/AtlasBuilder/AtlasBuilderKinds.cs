namespace Orvel.Sprites;

/// <summary>The rules by which a packer may choose the place of the next picture.</summary>
[Flags]
public enum OrvelSpritePackingAlgorithm
{
    BestAreaFit = 1,
    BestLongSideFit = 2,
    BestShortSideFit = 4,
    BottomLeftRule = 8,
}

public enum OrvelSpriteShaderType
{
    PreMultipliedAlpha = 0,
    BlendAlpha = 1,
    Custom = 2,
}

public enum OrvelSpriteTextureCompression
{
    Uncompressed = 0,
    Reduced16Bit = 1,
    Compressed = 2,
}
