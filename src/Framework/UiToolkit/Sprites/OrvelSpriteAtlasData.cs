namespace Orvel.Sprites;

/// <summary>Many sprites by name, each as a ready mesh for every size of screen that the atlas was painted for.</summary>
public partial class OrvelSpriteAtlasData : Component
{
    [Copied] public string AtlasName = "";

    /// <summary>From the largest scale to the smallest, which is the usual one. There is at least one, and each has all sprites.</summary>
    [Copied] public List<AtlasDataResolution> Resolutions = [];

    /// <summary>The names of the sprites; a sprite's id is its place in this list.</summary>
    [Copied] public List<string> Sprites = [];

    /// <summary>Where the materials are loaded from; none for the built-in resources.</summary>
    [Copied] public AssetBundle? SourceBundle;

    /// <summary>What an older atlas had; the game doesn't read it.</summary>
    [Copied] public List<LegacySpriteData> LegacySpriteDataList = [];

    public int SpriteCount => Sprites.Count;

    /// <summary>The sprites for the present screen.</summary>
    public IReadOnlyCollection<SpriteData> SpriteDataList => GetCurrentResolutionSpriteDatas();

    /// <summary>The sprite of that id in the usual resolution.</summary>
    public SpriteData GetSpriteDataByIndex(int index) => GetSpriteDataByIndex(Resolutions.Count - 1, index);

    public SpriteData GetSpriteDataByIndex(int resolutionIndex, int index) =>
        Resolutions.Count == 0 ? new SpriteData() : Resolutions[resolutionIndex].SpriteDataList[Sprites[index]];

    /// <summary>The sprite of that id for the present screen.</summary>
    public virtual SpriteData GetCurrentResolutionSpriteDataByIndex(int index) => GetSpriteDataByIndex(GetCurrentResolutionIndex(), index);

    public virtual IReadOnlyCollection<SpriteData> GetCurrentResolutionSpriteDatas() =>
        Resolutions.Count == 0 ? [] : Resolutions[GetCurrentResolutionIndex()].SpriteDataList.Values;

    /// <summary>The largest resolution that is not finer than the screen, else the smallest.</summary>
    public virtual int GetCurrentResolutionIndex()
    {
        var index = Resolutions.Count - 1;
        while (index > 0 && Resolutions[index - 1].Scale <= OrvelSprite.ScreenScale) index--;
        return index;
    }
}
