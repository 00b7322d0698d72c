using Orvel.Json;

namespace Orvel.Racing.Grids;

/// <summary>The records of all grids, in one file: a JSON object whose values are the records as JSON texts. Changes are saved only on request.</summary>
public sealed class GridProgressionDataManager
{
    public const string SAVE_FILE_NAME = "GridProgressionDataManagerSaveFile";

    public GridProgressionDataManager()
    {
        foreach (var text in FileSaveLoadHandler.LoadDataToHashtable(SAVE_FILE_NAME)?.Values ?? Array.Empty<object>())
            if (RecordJson.Read<GridProgressionData>(text as string) is { } record && IsSound(record)) GridProgressionDatas.Add(record);
            else FileSaveLoadHandler.MarkDamaged(SAVE_FILE_NAME);
    }

    public List<GridProgressionData> GridProgressionDatas { get; } = [];

    public GridProgressionData? GetGridProgressionData(string? gridID) => GridProgressionDatas.Find(record => record.GridID == gridID);

    /// <summary>The record of that grid; a new one when it has none.</summary>
    public GridProgressionData AddGridProgressionData(string gridID)
    {
        if (GetGridProgressionData(gridID) is not { } record) GridProgressionDatas.Add(record = new GridProgressionData(gridID));
        return record;
    }

    public void RemoveGridProgressionData(string gridID) => GridProgressionDatas.RemoveAll(record => record.GridID == gridID);

    /// <summary>Forgets grids that were opened and never built. While a track can't be read, it may only seem that one has no slot, and all stay.</summary>
    public void ForgetGridsWithoutSlot(List<StageData> slots)
    {
        bool IsOrphan(GridProgressionData record) => !slots.Exists(slot => slot.StageId == record.GridID) && !FileSaveLoadHandler.HasFile(record.GridID);
        if (!GridProgressionDatas.Exists(IsOrphan) || !FileSaveLoadHandler.AreInReach(slots.FindAll(static slot => !slot.IsEmpty).ConvertAll(static slot => slot.StageId))) return;
        GridProgressionDatas.RemoveAll(IsOrphan);
        SaveGridProgressionData();
    }

    /// <summary>True when the records are on the disk.</summary>
    public bool SaveGridProgressionData()
    {
        var table = new DocumentTable();
        for (var i = 0; i < GridProgressionDatas.Count; i++) table[$"{i}"] = RecordJson.Write(GridProgressionDatas[i]);
        return FileSaveLoadHandler.SaveFile(SAVE_FILE_NAME, table);
    }

    private static bool IsSound(GridProgressionData record) =>
        !string.IsNullOrEmpty(record.GridID) && record.m_SuperchargedTracksProgressionData.SuperchargedTrackDatas.TrueForAll(static track => track is not null);
}
