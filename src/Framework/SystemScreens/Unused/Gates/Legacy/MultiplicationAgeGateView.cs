namespace Orvel.AgeGates.Legacy.Views;

public class MultiplicationAgeGateView : NumberAgeGateView
{
    protected override AgeGateChallengeType GetChallengeType() => AgeGateChallengeType.Multiplication;
}
