using System.IO;

namespace Orvel.Sprites.AtlasBuilder;

/// <summary>A picture that goes into an atlas.</summary>
[Record]
public sealed partial class OrvelSpriteAtlasBuilderTextureInfo
{
    private string _texturePath = "";

    public OrvelSpriteAtlasBuilderTextureInfo(string path) => TexturePath = path;

    /// <summary>Setting it names the sprite after the file.</summary>
    public string TexturePath
    {
        get => _texturePath;
        set
        {
            _texturePath = value;
            Name = Path.GetFileNameWithoutExtension(value);
        }
    }

    public string Name { get; set; } = "";

    public OrvelSpriteAnchor Anchor { get; set; } = OrvelSpriteAnchor.MiddleCenter;

    /// <summary>The pivot for <see cref="OrvelSpriteAnchor.Custom"/>.</summary>
    public float CustomAnchorX { get; set; }

    public float CustomAnchorY { get; set; }

    public bool OverlapVertices { get; set; }

    public bool IsEmpty { get; set; }
}
