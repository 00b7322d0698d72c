namespace Orvel.Assets;

/// <summary>
/// One holder's hold on one asset of a provider. It loads on request, maybe within the call, so subscribe first. Dispose it when the asset is no
/// longer needed; the asset itself goes with its last holder.
/// </summary>
public interface IAssetHandle : IDisposable
{
    /// <summary>Raised once, at the end of the handle; also when the asset turned out to be missing.</summary>
    event Action<IAssetHandle>? Disposed;

    event Action<IAssetHandle>? Loaded;

    event Action<IAssetHandle>? Unloaded;

    /// <summary>The asset; null unless loaded.</summary>
    EngineObject? Asset { get; }

    bool IsLoaded { get; }

    /// <summary>True when the handle ended because there is no such asset.</summary>
    bool IsMissing { get; }

    /// <summary>The asset's name in its provider.</summary>
    string Key { get; }

    void Load();

    void Unload();
}

/// <inheritdoc/>
/// <typeparam name="T">The asset's type; for a component type, that component of the template under the key.</typeparam>
public interface IAssetHandle<T> : IAssetHandle where T : EngineObject
{
    /// <inheritdoc cref="IAssetHandle.Disposed"/>
    new event Action<IAssetHandle<T>>? Disposed;

    new event Action<IAssetHandle<T>>? Loaded;

    new event Action<IAssetHandle<T>>? Unloaded;

    /// <inheritdoc cref="IAssetHandle.Asset"/>
    new T? Asset { get; }

    /// <summary>A new copy of the asset, which ends when the asset is unloaded.</summary>
    T? Instantiate();
}
