namespace Orvel.Sprites;

/// <summary>The ready mesh of one sprite. All who show the sprite share its arrays, so nobody writes into them.</summary>
[Record]
public sealed partial class SpriteData
{
    public string Name = "";

    /// <summary>In the object's own space.</summary>
    public Vector3[]? Vertices;

    public Vector2[] Uvs = [];

    /// <summary>The corners of the triangles.</summary>
    public int[] Indices = [0, 3, 1, 2, 3, 0];

    /// <summary>Where the material with the sprite's page lies among the resources.</summary>
    public string Material = "";

    /// <summary>Tells where the sprite was drawn around its object's place; the vertices follow it already.</summary>
    public OrvelSpriteAnchor Anchor = OrvelSpriteAnchor.MiddleCenter;
}
