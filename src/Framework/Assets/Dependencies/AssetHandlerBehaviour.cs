namespace Orvel.Assets;

/// <summary>Something that does its work with the asset of a handle.</summary>
public interface IAssetHandler
{
    void Handle(IAssetHandle? handle);
}

public abstract partial class AssetHandlerBehaviour : Behaviour
{
    /// <summary>Makes the handle anew from the authored values.</summary>
    public abstract void RefreshHandle();
}

/// <summary>Holds one asset, which content names, while the component is enabled.</summary>
public abstract partial class AssetHandlerBehaviour<T> : AssetHandlerBehaviour, IAssetHandler where T : EngineObject
{
    [Copied] public AssetResourcesAsset? _resources;

    /// <summary>The asset's key in <see cref="_resources"/>.</summary>
    [Copied] public string _key = "";

    /// <summary>Off leaves it to code to call <see cref="Load"/>.</summary>
    [Copied] public bool _loadOnEnable = true;

    /// <summary>Off keeps the asset while the component sleeps.</summary>
    [Copied] public bool _unloadOnDisable = true;

    private IAssetHandle<T>? _assetHandle;

    /// <summary>The current handle; an earlier one is disposed.</summary>
    public IAssetHandle<T>? AssetHandle
    {
        get => _assetHandle;
        set => SetHandle(value);
    }

    public void Load() => _assetHandle?.Load();

    public void Unload() => _assetHandle?.Unload();

    public override void RefreshHandle()
    {
        if (CreateHandle(_resources, _key) is not { } handle) return;
        var isWanted = _assetHandle is { IsLoaded: true } || (IsActiveAndEnabled && _loadOnEnable);
        SetHandle(handle);
        if (isWanted) handle.Load();
    }

    public virtual void Handle(IAssetHandle? handle)
    {
        if (handle is not null) HandleAsset(_assetHandle?.Asset);
    }

    protected static IAssetHandle<T>? CreateHandle(IAssetResources? resources, string key) =>
        string.IsNullOrEmpty(key) ? null : resources?.GetHandle<T>(key);

    protected virtual void Handle(IAssetHandle<T>? handle)
    {
        if (handle is not null) HandleAsset(handle.Asset);
    }

    /// <summary>Gets the asset when it has loaded, and null when it is gone.</summary>
    protected abstract void HandleAsset(T? asset);

    protected override void OnCreate() => RefreshHandle();

    protected override void OnEnable()
    {
        if (_loadOnEnable) Load();
    }

    protected override void OnDisable()
    {
        if (_unloadOnDisable) Unload();
    }

    protected override void OnDestroy() => DropHandle();

    private void SetHandle(IAssetHandle<T>? handle)
    {
        if (handle == _assetHandle) return;
        DropHandle();
        _assetHandle = handle;
        if (handle is null) return;
        handle.Loaded += Handle;
        handle.Unloaded += Handle;
        handle.Disposed += OnHandleDisposed;
        Handle(handle);
    }

    private void DropHandle()
    {
        if (_assetHandle is not { } former) return;
        _assetHandle = null;
        former.Loaded -= Handle;
        former.Unloaded -= Handle;
        former.Disposed -= OnHandleDisposed;
        former.Dispose();
    }

    // It ends by itself when its asset is missing.
    private void OnHandleDisposed(IAssetHandle<T> handle) => _assetHandle = null;
}
