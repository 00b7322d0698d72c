namespace Orvel.Assets;

/// <summary>What the handles of all providers have in common.</summary>
public abstract partial class AssetHandle<TAsset, TResources> : IAssetHandle<TAsset>
    where TAsset : EngineObject
    where TResources : class, IAssetResources
{
    /// <param name="type">What to ask the provider for when <typeparamref name="TAsset"/> says too little.</param>
    protected AssetHandle(TResources resources, string key, Type? type = null)
    {
        ArgumentNullException.ThrowIfNull(resources);
        ArgumentNullException.ThrowIfNull(key);
        Resources = resources;
        Key = key;
        Type = type ?? typeof(TAsset);
    }

    public TAsset? Asset { get; protected set; }

    EngineObject? IAssetHandle.Asset => Asset;

    public bool IsDisposed { get; private set; }

    public bool IsMissing { get; private set; }

    public bool IsLoaded { get; private set; }

    public string Key { get; }

    public virtual Type Type { get; }

    /// <summary>How far the loading is, 0 to 1.</summary>
    public abstract float Progress { get; }

    /// <summary>Whether copies end with the asset.</summary>
    protected virtual bool DestroyAllOnUnload => true;

    /// <summary>The provider.</summary>
    protected TResources Resources { get; }

    /// <summary>What the asset itself needs.</summary>
    protected AssetHandleCollection? Dependencies { get; private set; }

    /// <summary>The copies made through this handle.</summary>
    protected List<EngineObject> Instances { get; } = [];

    /// <summary>The request that the handle waits for.</summary>
    protected ResourceRequest? LoadOperation { get; private set; }

    public abstract void Load();

    public abstract void Unload();

    public virtual TAsset? Instantiate()
    {
        var instance = CreateInstance(Asset);
        if (instance is not null) Instances.Add(instance);
        return instance;
    }

    public void Dispose()
    {
        if (ReportsDisposal()) return;
        if (IsLoaded) Unload();
        // Who heard of the unloading may have disposed it already.
        if (!IsDisposed) OnDisposed();
        GC.SuppressFinalize(this);
    }

    /// <summary>Leads from an asset's path, as authors write it, to its key.</summary>
    protected abstract string AssetPathToKey(string path);

    /// <summary>Takes what a request brought.</summary>
    protected abstract void OnAssetLoaded(object? asset);

    /// <summary>True, with an error, when the handle has ended.</summary>
    protected bool ReportsDisposal()
    {
        if (IsDisposed) AssetExceptions.Handle(new ObjectDisposedException(null, $"Handle has already been disposed (Key=\"{Key}\")."));
        return IsDisposed;
    }

    protected void WarnLoaded() => Log.Warning($"Handle is already loaded (Key=\"{Key}\").");

    /// <summary>Hears of a request's end, at once when it has ended.</summary>
    protected void Await(ResourceRequest request)
    {
        LoadOperation = request;
        request.Completed += OnCompleted;
    }

    /// <summary>Ends the handle because there is no such asset.</summary>
    protected void Fail(Exception error)
    {
        IsMissing = true;
        Dispose();
        AssetExceptions.Handle(error);
    }

    protected virtual void OnLoaded()
    {
        IsLoaded = true;
        Dependencies?.Dispose();
        Dependencies = GetDependencies(Asset, Resources, AssetPathToKey);
        Dependencies?.Load();
        RaiseLoaded();
    }

    /// <summary>Lets go of the asset.</summary>
    protected virtual void OnUnloaded()
    {
        Asset = null;
        IsLoaded = false;
        if (DestroyAllOnUnload) DestroyAll(Instances);
        Dependencies?.Unload();
        RaiseUnloaded();
    }

    protected virtual void OnDisposed()
    {
        IsDisposed = true;
        StopWaiting();
        Dependencies?.Dispose();
        RaiseDisposed();
    }

    protected virtual void DestroyAll(List<EngineObject> instances)
    {
        foreach (var instance in instances) (instance.IfExists() is Component component ? component.SceneObject : instance).Destroy();
        instances.Clear();
    }

    private void OnCompleted(AsyncOperation operation)
    {
        // Another holder, who heard of it first, may have ended this handle.
        if (LoadOperation != operation) return;
        LoadOperation = null;
        OnAssetLoaded(((ResourceRequest)operation).Asset);
    }

    private void StopWaiting()
    {
        if (LoadOperation is not null) LoadOperation.Completed -= OnCompleted;
        LoadOperation = null;
    }
}
