namespace Orvel.Sprites.AtlasBuilder;

/// <summary>A size of an atlas with the pictures that go into it, and the pages that its last build made.</summary>
[Record]
public sealed partial class AtlasBuilderResolution : AssetResolution
{
    private float _reuse;

    public List<AtlasBuilderResolutionAtlas> Atlases { get; set; } = [];

    /// <summary>How much was saved by pictures that are alike; 0 when there were none to divide by.</summary>
    public float Reuse
    {
        get => float.IsNaN(_reuse) ? 0f : _reuse;
        set => _reuse = value;
    }

    /// <summary>The paths of the pictures.</summary>
    public List<string> Textures { get; set; } = [];

    public List<List<string>> TextureGroups { get; set; } = [];

    /// <summary>The tool shows its details.</summary>
    public bool IsFoldout { get; set; }
}
