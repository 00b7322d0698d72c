using System.Collections;

namespace Orvel.Extensions;

public static class HashtableExtensions
{
    /// <summary>The table as a typed dictionary; its keys must be of the key type already.</summary>
    public static Dictionary<TKey, TValue> ToDictionary<TKey, TValue>(this Hashtable self, Func<object?, TValue> valueConverter)
        where TKey : notnull => self.ToDictionary(ValueConversion.Cast<TKey>, valueConverter);

    public static Dictionary<TKey, TValue> ToDictionary<TKey, TValue>(
        this Hashtable self, Func<object, TKey> keyConverter, Func<object?, TValue> valueConverter) where TKey : notnull
    {
        ArgumentNullException.ThrowIfNull(self);
        ArgumentNullException.ThrowIfNull(keyConverter);
        ArgumentNullException.ThrowIfNull(valueConverter);
        var dictionary = new Dictionary<TKey, TValue>(self.Count);
        foreach (DictionaryEntry pair in self) dictionary.Add(keyConverter(pair.Key), valueConverter(pair.Value));
        return dictionary;
    }
}
