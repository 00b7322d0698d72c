using Orvel.Assets;

namespace Orvel.Racing.Grids;

/// <summary>Holds the templates of a grid's objects for as long as the grid stands.</summary>
internal sealed class GridTemplates : IDisposable
{
    private readonly Dictionary<string, IAssetHandle<GridObject>> _byItemID = [];
    private readonly AssetHandleCollection _awaited = [];
    private readonly List<IAssetHandle> _kept = [];
    private Action? m_OnGridReady;

    /// <summary>Null unless its template has loaded.</summary>
    public IAssetHandle<GridObject>? this[string itemID] => _byItemID.GetValueOrDefault(itemID) is { IsLoaded: true } handle ? handle : null;

    /// <summary>Lets the old ones go. The callback comes once, maybe within the call, also when templates are missing or none is asked for.</summary>
    public void Load(IEnumerable<string> itemIDs, Action onArrived)
    {
        Dispose();
        foreach (var id in itemIDs)
            if (id.Length > 0 && !_byItemID.ContainsKey(id)) _awaited.Add(_byItemID[id] = AssetLoader.Instance.LoadGridObjectMechanic(id));
        m_OnGridReady = onArrived;
        _awaited.AllLoaded += OnAllGridObjectMechanicsLoaded;
        if (_awaited.Count > 0) _awaited.Load();
        else OnAllGridObjectMechanicsLoaded(_awaited);
    }

    public void Keep(IAssetHandle handle) => _kept.Add(handle);

    public void Dispose()
    {
        m_OnGridReady = null;
        _awaited.AllLoaded -= OnAllGridObjectMechanicsLoaded;
        _awaited.Dispose();
        foreach (var handle in _kept) handle.Dispose();
        _kept.Clear();
        _byItemID.Clear();
    }

    private void OnAllGridObjectMechanicsLoaded(AssetHandleCollection handles) => OVUtilities.FireCallback(ref m_OnGridReady);
}
