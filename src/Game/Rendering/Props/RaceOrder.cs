namespace Orvel.Racing.Rendering;

internal static class RaceOrder
{
    /// <summary>The piece that cars come from; none for the start, the piece after it, and pieces outside the race.</summary>
    public static TrackPieceComponent? PreviousInRace(this TrackPieceComponent piece) =>
        piece.StageElementsAccessor?.RaceConfigurationManager.IfExists()?.ValidRacePath?.TracksInPath is { } race &&
            race.IndexOf(piece) is >= 2 and var index ? race[index - 1] : null;
}
