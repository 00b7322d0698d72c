namespace Orvel.Racing.Races;

/// <summary>The points of one result.</summary>
public sealed class PlayerScore
{
    public int FirstPlaceBonus { get; set; }

    public int NewRecordBonus { get; set; }

    /// <summary>The power sparks that the track gave to this race.</summary>
    public int TrackPower { get; set; }

    public int Total => TrackPower + NewRecordBonus + FirstPlaceBonus;
}
