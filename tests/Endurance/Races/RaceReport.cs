namespace Orvel.Endurance;

/// <summary>What a race against the computer was like.</summary>
internal sealed class RaceReport
{
    public bool IsWon { get; set; }

    public float Seconds { get; set; }

    /// <summary>Seconds by which the child was first, or, below 0, behind.</summary>
    public float Margin { get; set; }

    /// <summary>The share of the time for which the child was in front, 0 to 1.</summary>
    public float LeadShare { get; set; }

    /// <summary>How often one plainly overtook the other.</summary>
    public int LeadChanges { get; set; }

    /// <summary>How often the child's car came into each state in which nobody can drive it.</summary>
    public Dictionary<string, int> Mishaps { get; } = [];

    public float MishapSeconds { get; set; }

    /// <summary>How long the computer's car stood on the road before the child's eyes, though nothing had happened to it.</summary>
    public float RivalStandsSeconds { get; set; }

    /// <summary>The longest that it stood there at once.</summary>
    public float RivalLongestStand { get; set; }

    /// <summary>The farthest that the computer's car drove in a frame before the child's eyes, in tiles.</summary>
    public float RivalLeap { get; set; }

    /// <summary>The difficulty at which it was raced.</summary>
    public float Difficulty { get; set; }
}
