using System.Linq;
using Orvel.Json;

namespace Orvel.Racing.Core;

/// <summary>The file of the slots: a JSON object whose values are the records as JSON texts. What can't be read of it is never thrown away.</summary>
internal sealed class StageSlotFile(string name)
{
    /// <summary>The slots that can be read, and a new one for each track whose record is gone.</summary>
    public List<StageData> Read()
    {
        var slots = new List<StageData>();
        foreach (var record in FileSaveLoadHandler.LoadDataToHashtable(name)?.Values ?? Array.Empty<object>())
        {
            var slot = RecordJson.Read<StageData>(record as string);
            if (slot is { IsEmpty: false } && StageIds.IsValid(slot.StageId) && !Holds(slots, slot.StageId)) slots.Add(slot);
            else FileSaveLoadHandler.MarkDamaged(name);
        }

        // A track without a name was once saved under what that is called in the player's language.
        foreach (var slot in slots)
            if (!slot.HasName) slot.StageName = StageData.EMPTY_STAGE_NAME;

        var room = Math.Max(StageDataManager.MAX_STAGE_DATAS - slots.Count, 0);
        slots.AddRange([.. FileSaveLoadHandler.GetSaveNames().Where(id => StageIds.IsTrack(id) && !Holds(slots, id)).Take(room).Select(Recover)]);
        return slots;
    }

    public void Write(List<StageData> slots)
    {
        var table = new DocumentTable();
        for (var i = 0; i < slots.Count; i++)
            if (!slots[i].IsEmpty) table.Add($"{i}", RecordJson.Write(slots[i]));
        FileSaveLoadHandler.SaveFile(name, table, needsRoom: false);
    }

    private static bool Holds(List<StageData> slots, string id) => slots.Exists(slot => slot.StageId == id);

    // Its name is lost; the builder asks for one and counts its worth when the track is next saved.
    private static StageData Recover(string id)
    {
        Log.Warning($"The track {id} had no slot, and got a new one.");
        return new StageData
        {
            StageId = id,
            StageCreatedDate = Device.Platform.UtcNow.ToLocalTime(),
            IsEmpty = false,
            HasDisconnectedStartTrack = FileSaveLoadHandler.LoadDataToHashtable(id)?[GridSaveLoadHandler.GRID_IS_VALID_KEY] is not true,
        };
    }
}
