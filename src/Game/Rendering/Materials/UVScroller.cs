namespace Orvel.Racing.Rendering;

/// <summary>Lets textures flow over their materials, for all who show them.</summary>
public sealed partial class UVScroller : Component
{
    /// <summary>What flows.</summary>
    [Copied] public sScollSetting[] m_ScrollSettings = [];

    /// <param name="ScrollSpeed">In widths and heights of the texture a second.</param>
    public readonly record struct sScollSetting(Material? Material, Vector2 ScrollSpeed, string TextureName);

    public void UpdateScrolling(float deltaTime)
    {
        foreach (var (material, speed, name) in m_ScrollSettings)
            if (material.Exists() && !string.IsNullOrEmpty(name)) material.SetTextureOffset(name, material.GetSlot(name).Offset + speed * deltaTime);
    }
}
