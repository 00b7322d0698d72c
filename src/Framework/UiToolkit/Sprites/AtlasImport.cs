namespace Orvel.Sprites;

/// <summary>A picture shown at another size, its rims intact, under a name of its own.</summary>
public readonly record struct StretchedSprite(string Name, string Picture, Vector2 Size);

/// <summary>Makes the data that sprites show of an atlas of drawn pictures.</summary>
public static class AtlasImport
{
    /// <summary>
    /// Builds an object with the data of all pictures. Their materials are registered below the path. One resolution does for all screens: the atlas
    /// paints itself anew as finely as the window needs.
    /// </summary>
    public static SceneObject Build(string path, SpriteAtlas atlas, IReadOnlyList<StretchedSprite>? stretched = null)
    {
        var home = new SceneObject(atlas.Name);
        var data = home.Add<OrvelSpriteAtlasData>();
        data.AtlasName = atlas.Name;
        data.Resolutions = [new AtlasDataResolution()];
        foreach (var sprite in atlas.Sprites) Add(data, path, sprite.Name, sprite, sprite.Size);
        foreach (var (name, picture, size) in stretched ?? [])
        {
            if (atlas.Find(picture) is { } sprite) Add(data, path, name, sprite, size);
            else Log.Error($"The atlas \"{atlas.Name}\" has no picture \"{picture}\" to make \"{name}\" of.");
        }

        return home;
    }

    private static void Add(OrvelSpriteAtlasData data, string path, string name, Sprite sprite, Vector2 size)
    {
        var material = $"{path}/{sprite.Texture.Name}";
        if (!Resources.Has<Material>(material)) Resources.Register(material, () => sprite.Material);
        var mesh = sprite.BuildMesh(size);
        var ready = new SpriteData
        {
            Name = name,
            Vertices = mesh.Vertices,
            Uvs = mesh.UVs,
            Indices = mesh.Triangles[0][..mesh.IndexCount],
            Material = material,
        };
        data.Sprites.Add(name);
        data.Resolutions[0].SpriteDataList.Add(name, ready);
    }
}
