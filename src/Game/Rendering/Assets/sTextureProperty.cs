namespace Orvel.Racing.Rendering;

/// <summary>A texture and the property of a material that takes it; an empty name stands for the main texture.</summary>
public readonly record struct sTextureProperty(string TexturePropertyName, AssetLink AssetLink)
{
    public string Property => string.IsNullOrEmpty(TexturePropertyName) ? MaterialMap.MAIN_TEXTURE_PROPERTY_NAME : TexturePropertyName;
}
