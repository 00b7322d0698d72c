namespace Orvel.Racing.Races;

/// <summary>A combo rank. To reach it, and to keep it, takes so many different kinds of stunt within so many seconds.</summary>
public sealed record ComboData(
    ComboData.eComboRank ComboRank, string Name, float ScoreMultiplier, int RequirementUniqueActions, float RequirementDuration)
{
    public enum eComboRank
    {
        N = 0,
        D = 1,
        C = 2,
        B = 3,
        A = 4,
        S = 5,
    }
}
