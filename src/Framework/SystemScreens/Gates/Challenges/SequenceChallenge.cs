using System.Linq;

namespace Orvel.AgeGates;

/// <summary>Asks for digits that are written as words: who can't read can't pass.</summary>
public sealed class SequenceChallenge : AgeGateChallenge, IAnswerableChallenge
{
    public const string Name = "Sequence";

    public SequenceChallenge(AgeGateViewUi? ui, Dictionary<string, object?>? parameters) : base(ui)
    {
        AgeGateTelemetry.AddProperty(AgeGateTelemetry.GateType, Name);
        TakeLayer(parameters);
    }

    public string? Answer { get; private set; }

    public int Length { get; set; } = 4;

    public static string CreatePrompt(string answer) =>
        string.Join(
            ", ", answer.Select(static digit => AgeGateUtilities.GetFormattedKeyText(LocalizationKeys.WrittenNumeralFormat, digit))
                .Where(static word => word.Length > 0));

    public string CreateAnswer() => string.Concat(Enumerable.Range(0, Length).Select(static _ => Randoms.Game.Range(0, 10)));

    public override void Reset()
    {
        Answer = CreateAnswer();
        Prompt = CreatePrompt(Answer);
        Title = AgeGateUtilities.GetLocalizedText(LocalizationKeys.Title);
    }

    public override bool IsValidResponse(string input) => input == Answer;

    public static class LocalizationKeys
    {
        public const string Title = "AGEGATE_NUMBERS";
        public const string WrittenNumeralFormat = "AGEGATE_{0}";
    }
}
