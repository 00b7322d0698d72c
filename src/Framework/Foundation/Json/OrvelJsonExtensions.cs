using System.Collections;

namespace Orvel.Json;

public static class OrvelJsonExtensions
{
    /// <summary>The table that the text holds; an empty one when it holds none.</summary>
    public static Hashtable HashtableFromJson(this string? json) => OrvelJson.JSONDecode(json) as Hashtable ?? [];

    /// <summary>The table as compact text, or null when something in it can't be written.</summary>
    public static string? ToJson(this Hashtable table, bool sortKeysAlphabetically = false) =>
        OrvelJson.JSONEncode(table, false, sortKeysAlphabetically);

    public static string? ToJson(this Dictionary<string, string> dictionary) => OrvelJson.JSONEncode(dictionary);
}
