using System.Collections;
using System.Globalization;
using System.Linq;

namespace Orvel.Racing.Payoff;

internal static class DocumentLists
{
    /// <summary>The entries of an array as texts; none for anything else.</summary>
    public static List<string> Texts(object? array) => array is IList entries
        ? [.. entries.OfType<object>().Select(static entry => Convert.ToString(entry, CultureInfo.InvariantCulture) ?? "")]
        : [];
}
