using Orvel.Assets;

namespace Orvel.Racing.Builder;

/// <summary>Collects the objects that replaced pieces leave behind while a piece is placed, and puts them on the board afterwards.</summary>
public sealed partial class GridObjectReplacementHandler : Component
{
    /// <summary>All objects that can be left behind; loaded with the stage.</summary>
    [Copied] public List<AssetLink> m_ReplacementObjectNames = [];

    private readonly List<GridObjectReplacementData> m_GridObjectReplacementDatas = [];
    private readonly Dictionary<string, IAssetHandle<GridObject>> m_AssetHandleMap = [];
    private StageElementsAccessor? m_StageElementAccessor;

    public void Initialize(StageElementsAccessor stageElementsAccessor)
    {
        if (m_StageElementAccessor is not null) return;
        m_StageElementAccessor = stageElementsAccessor;
        foreach (var link in m_ReplacementObjectNames)
            if (!m_AssetHandleMap.ContainsKey(link.AssetPath))
                (m_AssetHandleMap[link.AssetPath] = AssetLoader.Instance.LoadInGameAsset<GridObject>(link.AssetPath)).Load();
    }

    public void CleanUp()
    {
        TryCleanUpGridObjectReplacementDatas();
        foreach (var handle in m_AssetHandleMap.Values) handle.Dispose();
        m_AssetHandleMap.Clear();
        m_StageElementAccessor = null;
    }

    public void RegisterDatas(GridObjectReplacementData data)
    {
        if (!m_GridObjectReplacementDatas.Contains(data)) m_GridObjectReplacementDatas.Add(data);
    }

    public void TryCleanUpGridObjectReplacementDatas() => m_GridObjectReplacementDatas.Clear();

    public void TryPlaceReplacementGridObjects()
    {
        for (var i = 0; i < m_GridObjectReplacementDatas.Count && m_StageElementAccessor is { } stage; i++)
            TryAttachReplacementGridObjectToTile(m_GridObjectReplacementDatas[i], stage.GridHandler);
        TryCleanUpGridObjectReplacementDatas();
    }

    public void TryAttachReplacementGridObjectToTile(GridObjectReplacementData data, GridHandler gridHandler)
    {
        if (data.TileIndexToAttach < 1 || gridHandler.m_Grid.GetTileFromIndex(data.TileIndexToAttach) is not { } tile) return;
        if (tile.SnappingGridObject.Exists() && !GridObjectHelper.IsGridObjectGenericTerrainObject(tile.SnappingGridObject)) return;
        if (m_AssetHandleMap.GetValueOrDefault(data.ReplacementGridObjectID)?.Asset is not { } template)
        {
            RORadarev.LogErrorFormat(
                "[GridObjectReplacementHandler]",
                "Replacement Handler failed to find asset handle corresponding to object {0}, make sure that the name is listed in " +
                "m_ReplacementObjectNames.",
                data.ReplacementGridObjectID);
            return;
        }

        var replacement = GridItemLoader.InstantiateGridObjectFromResourceObject(template, true, m_StageElementAccessor?.Stage);
        replacement.Transform.Position = tile.m_GridObjectAnchor.Position;
        replacement.Transform.Forward = data.ReplacementGridObjectForward;
        GridObjectPlacement.HandleGridObjectPlacement(replacement, true);
    }

    protected override void OnDestroy() => CleanUp();
}
