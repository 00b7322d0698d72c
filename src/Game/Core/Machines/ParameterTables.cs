namespace Orvel.Racing.Core;

/// <summary>Reads the tables that machines and screens are started with.</summary>
public static class ParameterTables
{
    /// <summary>The value under that key; the default when the table or the key is missing, or the value is of another kind.</summary>
    public static T? Find<T>(this Dictionary<string, object?>? parameters, string key) =>
        parameters?.GetValueOrDefault(key) is T value ? value : default;
}
