namespace Orvel.Json;

/// <summary>
/// Reads and writes the JSON of saves and configurations. A document is made of tables (<see cref="System.Collections.Hashtable"/>), lists
/// (<see cref="System.Collections.ArrayList"/>), texts, 64-bit numbers, booleans and null.
/// </summary>
public static class OrvelJson
{
    /// <summary>Tables and lists may lie this deep in each other; deeper ones are refused in both directions.</summary>
    internal const int DeepestNesting = 512;

    private const int Success = -1;

    private static readonly PerEngine<int> s_lastErrorIndex = new(() => Success);

    /// <summary>False after a decode that failed; ask right after your own.</summary>
    public static bool LastDecodeSuccessful => s_lastErrorIndex.Value == Success;

    /// <summary>The first value in the text, or null when there is none. What follows the value is ignored.</summary>
    public static object? JSONDecode(string? json)
    {
        if (json is null) return null;
        var reader = new JsonReader(json);
        var value = reader.ReadDocument();
        s_lastErrorIndex.Value = reader.HasFailed ? reader.Position : Success;
        return value;
    }

    /// <summary>The value as text, or null when something in it can't be written.</summary>
    public static string? JSONEncode(object? json, bool humanReadable = false, bool sortKeysAlphabetically = false)
    {
        var text = JsonWriter.Write(json, sortKeysAlphabetically);
        return humanReadable && text is not null ? JSONFormat(text) : text;
    }

    /// <summary>Lays compact text out over lines, four spaces a level.</summary>
    public static string JSONFormat(string json) => JsonLayout.Format(json);
}
