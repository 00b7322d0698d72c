namespace Orvel.AgeGates.Legacy.Views;

public class BirthYearAgeGateView : NumberAgeGateView
{
    protected override AgeGateChallengeType GetChallengeType() => AgeGateChallengeType.BirthYear;
}
