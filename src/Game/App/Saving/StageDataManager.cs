using System.Linq;
using Orvel.Ntp;

namespace Orvel.Racing.Core;

/// <summary>The player's tracks, as slots in the order of the menu's carousel. There is an empty one to build in as long as there is room.</summary>
public sealed class StageDataManager
{
    public const string SAVE_FILE_NAME = "StageDataManagerSaveFile";
    public const int MIN_STAGE_DATAS = 5;
    public const int MAX_STAGE_DATAS = 25;

    private readonly StageSlotFile _file = new(SAVE_FILE_NAME);

    public StageDataManager()
    {
        AllStageDatas = _file.Read();
        SortStageDatas();
        TryAddEmptyStageDatas();
    }

    /// <summary>Who changes a slot calls <see cref="SaveDatasToFile"/>.</summary>
    public List<StageData> AllStageDatas { get; }

    private IEnumerable<StageData> SavedTracks => AllStageDatas.Where(slot => slot is { IsEmpty: false, IsTempStage: false });

    public StageData? GetDataById(string? stageId)
    {
        foreach (var slot in AllStageDatas)
            if (slot.StageId == stageId) return slot;
        return null;
    }

    public void SaveDatasToFile() => _file.Write(AllStageDatas);

    /// <summary>Records the track that the builder has just saved. Without a name the slot keeps the one it has.</summary>
    public void TrySaveCurrentStage(Stage stage, bool isTempStage, string? mapName, bool hasDisconnectedStartTrack) =>
        SaveStage(stage.StageId, stage.ElementAccessor.RaceConfigurationManager.IsRaceValid, isTempStage, mapName, hasDisconnectedStartTrack);

    public void SaveStage(string stageId, bool isRaceValid, bool isTempStage, string? mapName, bool hasDisconnectedStartTrack)
    {
        var slot = GetDataById(stageId);
        if (slot is null && isRaceValid) AllStageDatas.Add(slot = new StageData { StageId = stageId });
        if (slot is not null)
        {
            slot.IsTempStage = isTempStage;
            slot.IsEmpty = !isRaceValid && !hasDisconnectedStartTrack;
            slot.StageCreatedDate = Device.Platform.UtcNow.ToLocalTime();
            slot.HasDisconnectedStartTrack = hasDisconnectedStartTrack;
            if (!string.IsNullOrEmpty(mapName)) slot.StageName = mapName;
        }

        SortStageDatas();
        SaveDatasToFile();
        TryAddEmptyStageDatas();
    }

    /// <summary>Keeps what a child was building when the program was killed, as if the window had been closed.</summary>
    public void TakeOverDraft()
    {
        if (TrackDraft.MakeTrack() is not var (drafted, isValid)) return;
        if (GetDataById(drafted.StageId) is { } slot) slot.StagePowerSparksValues.CopyFrom(drafted.StagePowerSparksValues);
        else AllStageDatas.Add(drafted);
        SaveStage(drafted.StageId, isValid, false, null, !isValid);
    }

    /// <summary>Deletes a track with its picture, its file and its records.</summary>
    public void ResetData(string stageId)
    {
        if (GetDataById(stageId) is { } slot)
        {
            slot.ResetData(resetStageId: false);
            StageScreenshotHandler.DeleteScreenshot(stageId);
            GridSaveLoadHandler.DeleteGridData(stageId);
            RaceRecord.DeleteSave(stageId);
            RaceResults.DeleteRecord(stageId);
        }

        SaveDatasToFile();
    }

    public void ResetTempSavedStages()
    {
        foreach (var slot in AllStageDatas)
            if (slot.IsTempStage) ResetData(slot.StageId);
    }

    /// <summary>Puts the selected track and an empty slot in front; when the menu first opens, the empty one leads.</summary>
    public void OrderStageDatas(bool openMainMenuFirstTime)
    {
        AllStageDatas.RemoveAll(slot => slot.IsEmpty);
        var selected = GetDataById(GameStatus.Instance.SelectedStageId);
        if (selected is not null) AllStageDatas.Remove(selected);
        var empty = AllStageDatas.Count < MIN_STAGE_DATAS ? new StageData() : null;
        StageData?[] front = openMainMenuFirstTime ? [empty, selected] : [selected, empty];
        AllStageDatas.InsertRange(0, front.OfType<StageData>());
        TryAddEmptyStageDatas();
    }

    /// <summary>How far a track has charged since it last paid its sparks, up to 1.</summary>
    public float GetSuperchargedTimeRatio(StageData? slot)
    {
        if (slot is null || slot.IsEmpty) return 0f;
        // Raced before the computer's clock was set back, it would stay empty until that day.
        var minutes = Math.Abs((ValidatedTime.LocalTime - slot.StageLastPlayedSuperchargedDate).TotalMinutes);
        var needed = ProgressionHandler.MinutesBetweenSuperchargedTracks;
        return minutes >= needed ? 1f : (float)(minutes / needed);
    }

    public bool IsStageSupercharged(StageData? slot) => GetSuperchargedTimeRatio(slot) >= 1f;

    /// <summary>The sparks that a race on the track would pay now.</summary>
    public int GetSuperchargedValue(StageData? slot) => IsStageSupercharged(slot) ? slot!.StagePowerSparksValues.ProgressionSparksValue : 0;

    public bool AreAllStagesSupercharged() => SavedTracks.Any() && SavedTracks.All(IsStageSupercharged);

    public int GetNumberOfNonEmptyStageDatas() => AllStageDatas.Count(slot => !slot.IsEmpty);

    public int GetTotalSavedMaps() => SavedTracks.Count();

    public StageData? GetHighestSparksValuesStageData() => SavedTracks.MaxBy(slot => slot.StagePowerSparksValues.TotalValue);

    private static int CompareStageDatas(StageData a, StageData b) => (a.IsEmpty, a.StageCreatedDate).CompareTo((b.IsEmpty, b.StageCreatedDate));

    private void SortStageDatas() => AllStageDatas.Sort(CompareStageDatas);

    private void TryAddEmptyStageDatas()
    {
        while (AllStageDatas.Count < MIN_STAGE_DATAS) AllStageDatas.Add(new StageData());
        if (AllStageDatas.Count < MAX_STAGE_DATAS && !AllStageDatas.Exists(slot => slot.IsEmpty)) AllStageDatas.Add(new StageData());
    }
}
