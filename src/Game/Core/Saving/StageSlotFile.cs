using Orvel.Json;

namespace Orvel.Racing.Core;

/// <summary>The file of the slots: a JSON object whose values are the records as JSON texts. What can't be read of it is never thrown away.</summary>
internal sealed class StageSlotFile(string name)
{
    /// <summary>The slots that can be read.</summary>
    public List<StageData> Read()
    {
        var slots = new List<StageData>();
        foreach (var record in FileSaveLoadHandler.LoadDataToHashtable(name)?.Values ?? Array.Empty<object>())
        {
            var slot = RecordJson.Read<StageData>(record as string);
            if (slot is not null && StageIds.IsValid(slot.StageId)) slots.Add(slot);
            else FileSaveLoadHandler.MarkDamaged(name);
        }

        return slots;
    }

    public void Write(List<StageData> slots)
    {
        var table = new DocumentTable();
        for (var i = 0; i < slots.Count; i++)
            if (!slots[i].IsEmpty) table.Add($"{i}", RecordJson.Write(slots[i]));
        FileSaveLoadHandler.SaveFile(name, table);
    }
}
