namespace Orvel.AgeGates;

/// <summary>Asks how old the player is, and keeps the year of birth. There is no second try.</summary>
public sealed class MixedAudienceChallenge(AgeGateViewUi? ui) : AgeGateChallenge(ui)
{
    public const int MaxAgeStringLength = 3;

    public int MinAge { get; set; } = DefaultMinAge;

    public int MaxAge { get; set; } = DefaultMaxAge;

    public override bool EnableResetInputButton => true;

    public override bool EnableOkButton => true;

    public override bool ChallengeOnButtonPress => false;

    public override int MaxInputLength => MaxAgeStringLength;

    public override void Reset()
    {
        Title = AgeGateUtilities.GetLocalizedText("AGEGATE_DISABLE_ADS");
        Prompt = AgeGateUtilities.GetLocalizedText("AGEGATE_AGE");
    }

    public override bool IsValidResponse(string input) => input.Length is > 0 and <= MaxAgeStringLength;

    public override void Attempt(string input, Action<AgeGateChallengeResponse> respond)
    {
        if (!IsValidResponse(input)) return;
        var isAge = int.TryParse(input, out var age) && age >= MinAge && age <= MaxAge;
        if (isAge) SaveBirthYear(AgeGate.UserInfo, CurrentYear - age);
        respond(isAge ? AgeGateChallengeResponse.Success : AgeGateChallengeResponse.Fail);
    }
}
