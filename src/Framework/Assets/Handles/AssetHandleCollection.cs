using System.Collections;

namespace Orvel.Assets;

/// <summary>Assets that are loaded and let go together. Its handles stand in the order in which they were added.</summary>
public sealed class AssetHandleCollection : ICollection<IAssetHandle>, IDisposable
{
    private readonly List<IAssetHandle> _handles = [];
    private readonly List<IAssetHandle> _loadedAssets = [];

    // Those whose asset is missing stay in their places; nobody waits for them.
    private readonly List<IAssetHandle> _endedHandles = [];
    private bool _isWaiting;

    /// <summary>
    /// Raised when the last awaited handle has loaded, maybe within <see cref="Load"/>. Assets that are missing don't hold it up, so look at each
    /// handle's asset. A collection without handles never raises it.
    /// </summary>
    public event Action<AssetHandleCollection>? AllLoaded;

    public event Action<AssetHandleCollection>? AllUnloaded;

    public event Action<IAssetHandle>? Loaded;

    public event Action<IAssetHandle>? Unloaded;

    public int Count => _handles.Count;

    public bool IsReadOnly => false;

    /// <summary>Adds a handle unless it is there. One that is loaded already counts from its next load on.</summary>
    public void Add(IAssetHandle handle)
    {
        if (_handles.Contains(handle)) return;
        _handles.Add(handle);
        handle.Loaded += OnHandleLoaded;
        handle.Unloaded += OnHandleUnloaded;
        handle.Disposed += OnHandleDisposed;
    }

    public bool Remove(IAssetHandle handle)
    {
        Unfollow(handle);
        _loadedAssets.Remove(handle);
        _endedHandles.Remove(handle);
        return _handles.Remove(handle);
    }

    /// <summary>Lets the handles go as they are.</summary>
    public void Clear()
    {
        foreach (var handle in _handles) Unfollow(handle);
        Forget();
    }

    public bool Contains(IAssetHandle handle) => _handles.Contains(handle);

    public void CopyTo(IAssetHandle[] array, int arrayIndex) => _handles.CopyTo(array, arrayIndex);

    /// <summary>Loads every handle. What can't be loaded is logged.</summary>
    public void Load()
    {
        _isWaiting = true;
        foreach (var handle in LivingHandles()) Guard.Call(handle, static one => one.Load());
    }

    public void Unload()
    {
        foreach (var handle in LivingHandles()) handle.Unload();
    }

    /// <summary>Disposes every handle and lets them go. The collection can be filled again.</summary>
    public void Dispose()
    {
        _isWaiting = false;
        foreach (var handle in LivingHandles()) handle.Dispose();
        Forget();
    }

    public List<IAssetHandle>.Enumerator GetEnumerator() => _handles.GetEnumerator();

    IEnumerator<IAssetHandle> IEnumerable<IAssetHandle>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    // A copy: handles may end, and callers may change the collection, while it is walked.
    private IAssetHandle[] LivingHandles() => [.. _handles.FindAll(handle => !_endedHandles.Contains(handle))];

    private void Unfollow(IAssetHandle handle)
    {
        handle.Loaded -= OnHandleLoaded;
        handle.Unloaded -= OnHandleUnloaded;
        handle.Disposed -= OnHandleDisposed;
    }

    private void Forget()
    {
        _handles.Clear();
        _loadedAssets.Clear();
        _endedHandles.Clear();
    }

    private void OnHandleLoaded(IAssetHandle handle)
    {
        if (_loadedAssets.Contains(handle)) return;
        _loadedAssets.Add(handle);
        Guard.Raise(Loaded, handle);
        TellWhenAllLoaded();
    }

    private void OnHandleUnloaded(IAssetHandle handle)
    {
        if (!_loadedAssets.Remove(handle)) return;
        Guard.Raise(Unloaded, handle);
        if (_loadedAssets.Count == 0) Guard.Raise(AllUnloaded, this);
    }

    private void OnHandleDisposed(IAssetHandle handle)
    {
        // Somebody who heard of the end earlier may have taken the handle out.
        if (!_handles.Contains(handle)) return;
        _endedHandles.Add(handle);
        // One that its owner disposes is no news to the owner.
        if (_isWaiting && handle.IsMissing) TellWhenAllLoaded();
    }

    private void TellWhenAllLoaded()
    {
        if (_loadedAssets.Count + _endedHandles.Count != _handles.Count) return;
        _isWaiting = false;
        Guard.Raise(AllLoaded, this);
    }
}
