using System.Collections;

namespace Orvel.Localization.Locales;

/// <summary>The records of a reference table.</summary>
public interface IDataCollection<T>
{
    /// <summary>Null when the document holds no such table.</summary>
    List<T>? Items { get; }
}

/// <summary>Reads the records from the list that a document holds under a name.</summary>
public abstract class DataCollection<T>(Hashtable document, string member, Func<Hashtable, T> read) : IDataCollection<T>
{
    public List<T>? Items { get; } = document[member] is ArrayList records ? Read(records, read) : null;

    private static List<T> Read(ArrayList records, Func<Hashtable, T> read)
    {
        var items = new List<T>(records.Count);
        foreach (var record in records)
            if (record is Hashtable table) items.Add(read(table));
        return items;
    }
}

public sealed class LanguageCollection(Hashtable document) : DataCollection<Language>(document, "ISO-639", static record => new Language(
    Codes<LanguageCodes.ISO6391.Alpha2>.Read(record, "Alpha2"), Codes<LanguageCodes.ISO6392.Alpha3B>.Read(record, "Alpha3B"),
    Codes<LanguageCodes.ISO6392.Alpha3T>.Read(record, "Alpha3T"), record["Name"] as string));

public class RegionCollection(Hashtable document, string member = "ISO-3166") : DataCollection<Region>(document, member, static record => new Region(
    Codes<RegionCodes.ISO31662.Alpha2>.Read(record, "Alpha2"), Codes<RegionCodes.ISO31662.Alpha3>.Read(record, "Alpha3"),
    Codes<RegionCodes.Unm49.Numeric>.Read(record, "Numeric"), record["Name"] as string));

public sealed class UnRegionCollection(Hashtable document) : RegionCollection(document, "UN-M.49");

public sealed class ScriptCollection(Hashtable document) : DataCollection<Script>(document, "ISO-15924", static record => new Script(
    Codes<ScriptCodes.ISO15924.Alpha4>.Read(record, "Alpha4"), record["Name"] as string));
