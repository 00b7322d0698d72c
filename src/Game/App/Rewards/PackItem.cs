namespace Orvel.Racing.Payoff;

/// <summary>A skin, mod, piece or decoration of a pack, by its id.</summary>
public sealed class PackItem(string name)
{
    public string Name { get; } = name;

    public override string ToString() => $"[PackItem Name={Name}]";
}
