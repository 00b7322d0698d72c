namespace Orvel.AgeGates.Legacy.Views;

public partial class SequenceAgeGateView : NumberAgeGateView
{
    /// <summary>How many digits are asked for.</summary>
    [Copied] public int InputLength = 4;

    protected override AgeGateChallengeType GetChallengeType() => AgeGateChallengeType.Sequence;

    protected override void ConfigureChallenge() => (AgeGate!.Challenge as SequenceChallenge)?.Length = InputLength;
}
