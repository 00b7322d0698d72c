using Orvel.Assets;
using Orvel.Assets.Builtin;
using Orvel.Patterns.Singleton;

namespace Orvel.Racing.Rendering;

/// <summary>The one door to content by path or by item id. Each call answers a new handle, which its caller loads and disposes.</summary>
public sealed class AssetLoader : SingletonComponent<AssetLoader>
{
    public const string RESOURCES_FOLDER_NAME = "Resources/";
    public const string MATERIAL_MAP_PATH = "Assets/Resources/Materials/MaterialMap.asset";
    public const string TRAY_ITEM_VISUAL_MAP_PATH = "Assets/Resources/DataAssets/TrayItemVisualAssetMap.asset";
    public const string GRID_OBJECT_MAP_PATH = "Assets/Resources/DataAssets/GridObjectMap.asset";
    public const string REWARDS_VISUAL_MAP_PATH = "Assets/Resources/DataAssets/RewardsMap.asset";

    private static readonly PerEngine<Action?> s_onInitialized = new(static () => null);

    private readonly BuiltinResources m_InGameBundle = new("");
    private readonly BuiltinSyncResources m_ResourcesFolder = new("");
    private MaterialMap? m_MaterialMap;
    private AssetMap? m_GridObjectMap;
    private AssetMap? m_TrayItemVisualMap;
    private AssetMap? m_RewardsVisualMap;

    /// <summary>Raised once, when the map of the grid objects is there.</summary>
    public static event Action OnInitialized
    {
        add => s_onInitialized.Value = s_onInitialized.Value - value + value;
        remove => s_onInitialized.Value -= value;
    }

    /// <summary>Whether handles that are made from now on load within their call.</summary>
    public bool UseSyncLoading
    {
        get => m_ResourcesFolder.UseSync;
        set => m_ResourcesFolder.UseSync = value;
    }

    // Who asks before a map has arrived gets it read at once.
    public AssetMap GridObjectMap => m_GridObjectMap ??= Ready(ReadNow<AssetMap>(GRID_OBJECT_MAP_PATH));

    public AssetMap TrayItemVisualMap => m_TrayItemVisualMap ??= Ready(ReadNow<AssetMap>(TRAY_ITEM_VISUAL_MAP_PATH));

    public AssetMap RewardsVisualMap => m_RewardsVisualMap ??= Ready(ReadNow<AssetMap>(REWARDS_VISUAL_MAP_PATH));

    private MaterialMap MaterialMap => m_MaterialMap ??= ReadNow<MaterialMap>(MATERIAL_MAP_PATH);

    protected override void Initialize()
    {
        base.Initialize();
        Start<MaterialMap>(MATERIAL_MAP_PATH, handle => m_MaterialMap = handle.Asset);
        Start<AssetMap>(TRAY_ITEM_VISUAL_MAP_PATH, handle => m_TrayItemVisualMap = Ready(handle.Asset!));
        Start<AssetMap>(GRID_OBJECT_MAP_PATH, OnGridObjectMapLoaded);
        Start<AssetMap>(REWARDS_VISUAL_MAP_PATH, handle => m_RewardsVisualMap = Ready(handle.Asset!));
    }

    /// <summary>Starts to load an asset; the callback may come within the call.</summary>
    public static IAssetHandle<T> Load<T>(string path, Action<IAssetHandle<T>> onLoaded) where T : EngineObject => Instance.Start(path, onLoaded);

    /// <summary>The same for what a screen can do without: an asset that is missing is logged, and stops nobody.</summary>
    public static IAssetHandle<T> LoadOptional<T>(string path, Action<IAssetHandle<T>> onLoaded) where T : EngineObject
    {
        var handle = Instance.LoadInGameAsset<T>(path);
        handle.Loaded += onLoaded;
        Guard.Raise(handle.Load);
        return handle;
    }

    /// <summary>Reads a built-in asset within the call.</summary>
    public static T? LoadNow<T>(string path) where T : class => Resources.Load<T>(System.IO.Path.ChangeExtension(WithinResources(path), null));

    /// <summary>A new handle that doesn't load yet.</summary>
    public IAssetHandle<T> LoadInGameAsset<T>(string path) where T : EngineObject =>
        path.Contains(RESOURCES_FOLDER_NAME, StringComparison.Ordinal)
            ? m_ResourcesFolder.GetHandle<T>(WithinResources(path))
            : m_InGameBundle.GetHandle<T>(path);

    public string GetGridObjectPath(string gridObjectID) => GridObjectMap.GetAssetPath(gridObjectID);

    public IAssetHandle<GridObject> LoadGridObjectMechanic(string gridObjectID) => LoadInGameAsset<GridObject>(GetGridObjectPath(gridObjectID));

    public AssetHandleCollection LoadGridObjectMechanics(List<string> gridObjectIDs)
    {
        var handles = new AssetHandleCollection();
        foreach (var id in gridObjectIDs) handles.Add(LoadGridObjectMechanic(id));
        return handles;
    }

    public string GetTrayItemVisualPath(string? trayItemID) => TrayItemVisualMap.GetAssetPath(trayItemID);

    public IAssetHandle<TrayItemVisual> LoadTrayItemVisual(string trayItemID) => LoadInGameAsset<TrayItemVisual>(GetTrayItemVisualPath(trayItemID));

    public string GetRewardVisualPath(string rewardItemID) => RewardsVisualMap.GetAssetPath(rewardItemID);

    public IAssetHandle<RewardItemVisual> LoadRewardVisual(string rewardItemID) =>
        LoadInGameAsset<RewardItemVisual>(GetRewardVisualPath(rewardItemID));

    /// <summary>Gives the mapped materials of a visual their textures.</summary>
    public void LoadTextures(AssetVisual visual)
    {
        foreach (var renderer in visual.GetAllAssetsOfType<MeshRenderer>())
            if (renderer.Exists()) LoadTextures(renderer);
    }

    public void LoadTextures(Renderer renderer)
    {
        foreach (var material in renderer.SharedMaterials) MaterialMap.LoadTierTextures(material);
    }

    public void ReleaseTextures(AssetVisual visual)
    {
        foreach (var renderer in visual.GetAllAssetsOfType<MeshRenderer>())
            if (renderer.Exists()) ReleaseTextures(renderer);
    }

    public void ReleaseTextures(Renderer renderer)
    {
        foreach (var material in renderer.SharedMaterials) MaterialMap.ReleaseMaterial(material);
    }

    public void SetOverrideTag(string tagName, string tagValue) => MaterialMap.SetOverrideTag(tagName, tagValue);

    private IAssetHandle<T> Start<T>(string path, Action<IAssetHandle<T>> onLoaded) where T : EngineObject
    {
        var handle = LoadInGameAsset<T>(path);
        handle.Loaded += onLoaded;
        handle.Load();
        return handle;
    }

    private void OnGridObjectMapLoaded(IAssetHandle<AssetMap> handle)
    {
        m_GridObjectMap = Ready(handle.Asset!);
        var waiting = s_onInitialized.Value;
        s_onInitialized.Value = null;
        Guard.Raise(waiting);
    }

    private static string WithinResources(string path) =>
        path[(path.LastIndexOf(RESOURCES_FOLDER_NAME, StringComparison.Ordinal) + RESOURCES_FOLDER_NAME.Length)..];

    private static T ReadNow<T>(string path) where T : DataAsset, new() => LoadNow<T>(path) ?? new T();

    private static AssetMap Ready(AssetMap map)
    {
        map.Initialize();
        return map;
    }
}
