using System.Collections;

namespace Orvel.Extensions;

public static class ArrayListExtensions
{
    /// <summary>The elements as a typed list; each must be a <typeparamref name="T"/> already.</summary>
    public static List<T> ToList<T>(this ArrayList self)
    {
        ArgumentNullException.ThrowIfNull(self);
        var list = new List<T>(self.Count);
        foreach (var element in self) list.Add(ValueConversion.Cast<T>(element));
        return list;
    }
}
