namespace Orvel.AgeGates;

/// <summary>Asks for the code of the <see cref="AccessCodeAgeGate"/>; the second wrong one fails it at the latest.</summary>
public sealed class AccessCodeChallenge(AgeGateViewUi? ui) : AgeGateChallenge(ui), IAnswerableChallenge
{
    public const string Name = "AccessCode";

    public string? Answer { get; private set; }

    public override void EnableUI() => ShowKeys(true);

    public override void DisableUI() => ShowKeys(false);

    public override void Reset()
    {
        Answer = AccessCodeAgeGate.Instance?.AccessCode;
        AttemptsCount = 1;
        MaxRetryCount = 0;
        Prompt = "";
        Title = "Please Enter Access Code";
    }

    public override bool IsValidResponse(string input) => input == Answer;

    private void ShowKeys(bool areShown)
    {
        UI?.SetNumberInputActive(areShown);
        UI?._keypadShapes.SetShown(!areShown);
    }
}
