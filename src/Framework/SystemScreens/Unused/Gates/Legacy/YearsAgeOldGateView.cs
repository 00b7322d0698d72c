namespace Orvel.AgeGates.Legacy.Views;

/// <summary>Asks for an age. These screens have no button to confirm one, so the second digit does.</summary>
public partial class YearsAgeOldGateView : NumberAgeGateView
{
    /// <summary>The minimum age to pass, in years.</summary>
    [Copied] public int _minimumAge = 13;

    protected override AgeGateChallengeType GetChallengeType() => AgeGateChallengeType.Age;

    protected override void ConfigureChallenge()
    {
        (AgeGate!.Challenge as MixedAudienceChallenge)?.MinAge = _minimumAge;
        AgeGate.Keypad!.ButtonReleased += OnDigit;
    }

    private void OnDigit(string value, string? localizedValue)
    {
        if (AgeGate!.UserInput.Length == 2) AgeGate.AttemptChallenge(AgeGate.UserInput);
    }
}
