namespace Orvel.Racing.Core;

/// <summary>Items that come in several colours and count as one.</summary>
public static class ItemVariants
{
    private static readonly (string Group, string Main)[] s_groups = [("BouncyBall", "BouncyBallRed"), ("HolographicTree", "HolographicTreePink")];

    /// <summary>The id that the item's colours share; null when it comes in one only.</summary>
    public static string? GroupOf(string itemId) => Find(itemId).Group;

    /// <summary>Whether another colour of the item stands for it.</summary>
    public static bool IsSideVariant(string itemId) => Find(itemId).Main is { } main && main != itemId;

    private static (string? Group, string? Main) Find(string itemId) =>
        Array.Find(s_groups, variants => itemId.Contains(variants.Group, StringComparison.Ordinal));
}
