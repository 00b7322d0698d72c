namespace Orvel.Racing.Rendering;

/// <summary>The finishes of metal that there are.</summary>
public sealed partial class FullMetalColors : DataAsset
{
    /// <summary>The first of each kind counts.</summary>
    [Copied] public List<FullMetalColor> m_FullMetalColors = [];

    public FullMetalColor? GetFullMetalColor(eFullMetalType type)
    {
        foreach (var color in m_FullMetalColors)
            if (color.m_Type == type) return color;
        return null;
    }

    public void ClearFullMetalColor(Material? material) => FullMetalColor.RevertFullMetalColorOnMaterial(material);
}
