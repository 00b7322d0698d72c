namespace Orvel.Racing.Audio;

/// <summary>Names of lines that can stand for each other.</summary>
public sealed class RandomVOSequencesData(params string[] names)
{
    private readonly List<string> m_SequenceNames = [.. names];

    public IReadOnlyList<string> SequenceNames => m_SequenceNames;

    /// <summary>Any of them; the same may come twice in a row.</summary>
    public string GetRandomVOSequence() => m_SequenceNames[Randoms.Effects.Range(0, m_SequenceNames.Count)];
}
