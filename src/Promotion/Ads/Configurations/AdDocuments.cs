using System.Collections;
using System.Linq;

namespace Orvel.Advertising;

internal static class AdDocuments
{
    /// <summary>The texts of a list in a document; null when there is no such list.</summary>
    public static string[]? GetTexts(this Hashtable table, string key) => (table[key] as ArrayList)?.OfType<string>().ToArray();
}
