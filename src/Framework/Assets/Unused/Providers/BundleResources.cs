namespace Orvel.Assets.Bundles;

/// <summary>Creates handles for the assets in one bundle file, which stays open while any handle exists.</summary>
public class BundleResources : AssetResources
{
    private readonly Dictionary<(string Key, Type Type), ResourceRequest> _loadOperations = [];
    private readonly List<IAssetProcessor> _assetProcessors = [new BundleAssetProcessor()];

    public BundleResources(string path)
    {
        if (string.IsNullOrEmpty(path)) AssetExceptions.Handle(new ArgumentException("path is empty/null.", nameof(path)));
        else Path = path;
    }

    /// <summary>Raised when the bundle is open, or with null when it can't be opened.</summary>
    public event Action<AssetBundle?>? AssetBundleLoaded;

    /// <summary>The bundle's file.</summary>
    public string Path { get; } = "";

    /// <summary>The bundle; null until it is open.</summary>
    public AssetBundle? AssetBundle { get; private set; }

    public ResourceRequest<AssetBundle>? CreateOperation { get; private set; }

    public bool IsLoading => CreateOperation is { IsDone: false };

    /// <summary>Whether the assets from the bundle are destroyed when it is closed.</summary>
    public bool DestroyAssetsOnUnload { get; set; }

    /// <summary>Opens the bundle, or takes the one that is open already.</summary>
    public void Load()
    {
        if (AssetBundle is not null) return;
        if (AssetBundleUtility.GetLoadedByPath(Path) is { } open) OnAssetBundleLoaded(open);
        else CreateAssetBundle(Path);
    }

    public void Unload()
    {
        if (AssetBundle is not null) OnCleared();
    }

    protected virtual void CreateAssetBundle(string path)
    {
        if (CreateOperation is not null || AssetBundleUtility.LoadFromFileAsync(path) is not { } operation) return;
        CreateOperation = operation;
        operation.Completed += OnAssetBundleCreated;
    }

    protected override IAssetHandle<T> CreateHandle<T>(string key) => new BundleAssetHandle<T>(this, key);

    protected override IAssetHandle? CreateHandle(string key, Type? type) => new BundleAssetHandle<EngineObject>(this, key, type);

    protected override void OnLoaded(IAssetHandle handle)
    {
        base.OnLoaded(handle);
        if (AssetBundle is not { } bundle) return;
        foreach (var processor in _assetProcessors) processor.Process(handle.Asset, bundle);
    }

    protected override void OnCleared()
    {
        if (AssetBundle is not null) AssetBundleUtility.UnloadByPath(Path, DestroyAssetsOnUnload);
        if (CreateOperation is not null) CreateOperation.Completed -= OnAssetBundleCreated;
        _loadOperations.Clear();
        AssetBundle = null;
        AssetBundleLoaded = null;
        CreateOperation = null;
        base.OnCleared();
    }

    /// <summary>Returns the load request for a key. Starts it on the first call.</summary>
    internal ResourceRequest Request(string key, string name, Type type)
    {
        if (!_loadOperations.TryGetValue((key, type), out var request))
            _loadOperations.Add((key, type), request = AssetBundle!.LoadLater(name, type));
        return request;
    }

    private void OnAssetBundleCreated(AsyncOperation operation)
    {
        var bundle = CreateOperation!.Asset;
        if (bundle is null)
        {
            // The file may come later.
            AssetBundleUtility.UnloadByPath(Path, false);
            CreateOperation = null;
        }

        OnAssetBundleLoaded(bundle);
    }

    private void OnAssetBundleLoaded(AssetBundle? bundle)
    {
        AssetBundle = bundle;
        Guard.Raise(AssetBundleLoaded, bundle);
    }
}
