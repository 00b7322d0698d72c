namespace Orvel.Endurance;

/// <summary>How a child races.</summary>
internal sealed record Pace(float TapsASecond, bool Blasts = true, bool TakesBreaks = false)
{
    public override string ToString() => $"{TapsASecond} taps a second{(Blasts ? "" : ", no blasts")}{(TakesBreaks ? ", with breaks" : "")}";
}
