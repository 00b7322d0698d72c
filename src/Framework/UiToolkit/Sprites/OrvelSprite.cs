namespace Orvel.Sprites;

/// <summary>Shows one sprite of an atlas as a small mesh that can be tinted.</summary>
[Needs(typeof(MeshRenderer))]
public partial class OrvelSprite : Behaviour
{
    [Copied] private OrvelSpriteAtlasData? _atlasData;
    [Copied] private string? _currentSprite;
    [Copied] private Color _color = Color.White;
    [Copied] private float _alpha = 1f;
    [Copied] private bool _useVertexColor = true;
    private AtlasDataResolution? _resolution;
    private MeshRenderer? _meshRenderer;

    /// <summary>Where materials are loaded from; none takes the atlas's bundle, or the built-in resources.</summary>
    [Copied] public AssetBundle? SourceBundle { get; set; }

    public OrvelSpriteAtlasData? AtlasData
    {
        get => _atlasData;
        set
        {
            if (_atlasData == value) return;
            _atlasData = value;
            Refresh();
        }
    }

    /// <summary>The place of the shown sprite in the atlas's list of names; -1 without an atlas. Numbers beyond the list change nothing.</summary>
    public int SpriteId
    {
        get => _atlasData.Exists() ? Math.Max(0, _atlasData.Sprites.IndexOf(_currentSprite ?? "")) : -1;
        set
        {
            if (_atlasData.Exists() && value >= 0 && value < _atlasData.SpriteCount) CurrentSprite = _atlasData.Sprites[value];
        }
    }

    /// <summary>The name of the shown sprite. One that the atlas lacks shows its first.</summary>
    public string? CurrentSprite
    {
        get => _currentSprite;
        set
        {
            if (_currentSprite == value) return;
            _currentSprite = value;
            Refresh();
        }
    }

    /// <summary>The shown sprite as the atlas has it for the present screen.</summary>
    public SpriteData? CurrentSpriteData { get; private set; }

    public MeshRenderer MeshRenderer => _meshRenderer ??= SceneObject.GetOrAdd<MeshRenderer>();

    /// <summary>The atlas's resolution that suits the screen.</summary>
    public AtlasDataResolution? Resolution => _resolution ??= GetResolution(false);

    public IReadOnlyCollection<SpriteData> SpriteDataList => _atlasData.Exists() ? _atlasData.GetCurrentResolutionSpriteDatas() : [];

    /// <summary>Chooses the resolution again and shows the sprite anew.</summary>
    public virtual void Refresh()
    {
        _resolution = null;
        Build();
    }

    /// <summary>Shows the sprite of that name; the first of the atlas when it has none such.</summary>
    public virtual void SwitchSprite(string name) => SpriteId = GetSpriteIdFromName(name);

    public int GetSpriteIdFromName(string name) => _atlasData.Exists() ? Math.Max(0, _atlasData.Sprites.IndexOf(name)) : 0;

    /// <summary>Takes another atlas; the picture changes with the next sprite.</summary>
    public virtual void SwitchCollection(OrvelSpriteAtlasData? newAtlas)
    {
        if (_atlasData != newAtlas)
        {
            _atlasData = newAtlas;
            _currentSprite = null;
            _resolution = null;
        }

        SourceBundle = newAtlas.IfExists()?.SourceBundle;
    }

    public void SwitchCollectionAndSprite(OrvelSpriteAtlasData? atlas, int newSpriteId)
    {
        SwitchCollection(atlas);
        SpriteId = newSpriteId;
    }

    public void SwitchCollectionAndSprite(OrvelSpriteAtlasData? atlas, string newSpriteName)
    {
        SwitchCollection(atlas);
        SpriteId = GetSpriteIdFromName(newSpriteName);
    }

    /// <summary>The largest resolution that has the sprite and its material and is not finer than the screen; else the usual one.</summary>
    public AtlasDataResolution? GetResolution(bool getDefaultResolution)
    {
        if (!_atlasData.Exists() || _atlasData.Resolutions is not { Count: > 0 } resolutions) return null;
        var found = resolutions[^1];
        for (var i = resolutions.Count - 1; i >= 0 && !getDefaultResolution; i--)
        {
            if (!AtlasDataExists(resolutions[i])) continue;
            if (resolutions[i].Scale > ScreenScale) break;
            found = resolutions[i];
        }

        return found;
    }

    /// <summary>True when a resolution has the shown sprite, and the material for it can be loaded.</summary>
    public bool AtlasDataExists(AtlasDataResolution? resolution) =>
        resolution is not null && resolution.SpriteDataList.TryGetValue(_currentSprite ?? "", out var data) && LoadMaterial(data.Material).Exists();

    /// <summary>Lets go of atlas and material.</summary>
    /// <param name="resourceUnload">Takes the material's picture out of memory too. Who still shows it brings it back.</param>
    public virtual void Unload(bool resourceUnload = false)
    {
        AtlasData = null;
        if (resourceUnload && CurrentMaterial.IfExists()?.MainTexture is { } texture) Resources.Unload(texture);
        CurrentMaterial = null;
        CurrentMaterialPath = null;
        CurrentSpriteData = null;
        _resolution = null;
    }

    protected override void OnCreate()
    {
        WatchScreen();
        if (_mesh is null) Build();
    }

    protected override void OnDestroy() => _mesh?.DestroyNow();
}
