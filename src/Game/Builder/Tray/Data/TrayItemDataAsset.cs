namespace Orvel.Racing.Builder;

/// <summary>The records of all tray items.</summary>
public sealed partial class TrayItemDataAsset : DataAsset
{
    [Copied] public List<TrayItemData> m_TrayItemDatas = [];

    private Dictionary<string, TrayItemData>? _byId;

    public TrayItemData? GetTrayItemData(string itemId)
    {
        if (_byId is null)
        {
            _byId = [];
            foreach (var data in m_TrayItemDatas) _byId.TryAdd(data.ItemId, data);
        }

        return _byId.GetValueOrDefault(itemId);
    }
}
