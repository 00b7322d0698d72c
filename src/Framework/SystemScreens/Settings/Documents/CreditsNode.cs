using System.Collections;
using System.Linq;

namespace Orvel.Settings;

/// <summary>A heading of the credits with its lines, and the headings below it.</summary>
public sealed record CreditsNode(string Name, List<string> Entries, List<CreditsNode> Children)
{
    public static List<CreditsNode> ReadAll(ArrayList? nodes) => [.. (nodes ?? []).OfType<Hashtable>().Select(Read)];

    private static CreditsNode Read(Hashtable node) =>
        new(node["Name"] as string ?? "", [.. (node["Entries"] as ArrayList ?? []).OfType<string>()], ReadAll(node["Children"] as ArrayList));
}
