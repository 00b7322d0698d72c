using System.Collections;
using Orvel.Json;

namespace Orvel.Racing.Grids;

/// <summary>Picks the whole records out of a grid file that is no JSON any more.</summary>
internal static class GridFileSalvage
{
    // Within the file and within a section.
    private const int RecordDepth = 3;

    /// <summary>A grid file of what was found, all objects in one section; null when nothing was.</summary>
    public static Hashtable? Read(string text)
    {
        DocumentTable objects = new(), vehicles = new();
        foreach (var piece in RecordTexts(text))
        {
            if (OrvelJson.JSONDecode(piece) is not Hashtable record) continue;
            var section = record.ContainsKey(GridSaveLoadHandler.VEHICLE_ITEM_ID_KEY) ? vehicles : objects;
            section[$"{section.Count}"] = record;
        }

        return objects.Count == 0
            ? null
            : new DocumentTable { [GridSaveLoadHandler.SNAPPING_OBJECTS_KEY] = objects, [GridSaveLoadHandler.VEHICLES_KEY] = vehicles };
    }

    // No text of a grid file holds a brace, so braces count everywhere, and a lost quote spoils one record only.
    private static IEnumerable<string> RecordTexts(string text)
    {
        for (int at = 0, depth = 0, start = 0; at < text.Length; at++)
            if (text[at] == '{' && ++depth == RecordDepth) start = at;
            else if (text[at] == '}' && depth-- == RecordDepth) yield return text[start..(at + 1)];
    }
}
