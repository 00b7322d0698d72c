namespace Orvel.Racing.RacePayoff;

/// <summary>A can that shows any car's paint.</summary>
public sealed partial class RewardPaintCan : RewardItemVisual
{
    /// <summary>Has a tier for each skin.</summary>
    [Copied] public MaterialMap? m_TextureMap;

    public string SkinID
    {
        set
        {
            ArgumentNullException.ThrowIfNull(Renderer);
            if (Renderer.SharedMaterial is { } material) m_TextureMap?.LoadTierTextures(material, value);
        }
    }
}
