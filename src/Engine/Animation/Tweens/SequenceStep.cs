namespace Orvel.Engine;

/// <summary>One thing that a sequence does: a tween or a call.</summary>
internal struct SequenceStep
{
    public double At;
    public double Length;
    public TweenJob? Tween;
    public Action? Call;

    /// <summary>The playhead stands within the tween.</summary>
    public bool IsLive;

    /// <summary>The call ran in this round.</summary>
    public bool HasCalled;
}

/// <summary>The beginning or the end of a step on the line of its sequence.</summary>
internal readonly record struct SequenceMark(double Time, int Step, bool IsEnd, bool IsShort) : IComparable<SequenceMark>
{
    // At one moment, what ends comes before what begins, so that a new movement starts from where the old one led.
    private int Rank => IsEnd && !IsShort ? 0 : 1;

    public int CompareTo(SequenceMark other)
    {
        if (Time != other.Time) return Time.CompareTo(other.Time);
        if (Rank != other.Rank) return Rank.CompareTo(other.Rank);
        return Step != other.Step ? Step.CompareTo(other.Step) : IsEnd.CompareTo(other.IsEnd);
    }
}
