namespace Orvel.Endurance;

/// <summary>What the words about a gadget or a toy promise, in numbers that hold for children of every pace.</summary>
internal abstract record Promise
{
    /// <summary>A second.</summary>
    protected static readonly float[] Taps = [1f, 2f, 4f];

    /// <summary>Races with it and without it, tells both, and throws when it doesn't keep its word.</summary>
    public abstract void Try(Case at, RaceDriver driver);
}
