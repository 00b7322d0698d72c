namespace Orvel.Sprites;

/// <summary>A sprite as older atlases keep it, with its material in place of a path. Only a packing tool reads these.</summary>
[Record]
public sealed partial class LegacySpriteData
{
    public string Name = "";
    public Vector3[]? Vertices;
    public Vector2[] Uvs = [];
    public int[] Indices = [0, 3, 1, 2, 3, 0];
    public Material? Material;
    public string SourceTextureGuid = "";
}
