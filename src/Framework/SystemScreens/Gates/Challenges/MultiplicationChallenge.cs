using System.Linq;
using Orvel.SystemUi;

namespace Orvel.AgeGates;

/// <summary>Asks for a small product, never for the same twice in a row.</summary>
public sealed class MultiplicationChallenge(AgeGateViewUi? ui) : AgeGateChallenge(ui), IAnswerableChallenge
{
    public const string Name = "Multiplication";

    private const int MostDraws = 200;

    private static readonly int[] s_equationPart1 = [2, 3, 4, 6, 7, 8, 9];
    private static readonly int[] s_equationPart2 = [2, 10];

    public string? Answer { get; private set; }

    /// <summary>A number in the digits of the player's language.</summary>
    public static string LocalizeNumber(int number) =>
        string.Concat($"{number}".Select(static digit => OTKText.GetLocalizedText($"AGEGATE_DIGIT_{digit}", null))) is { Length: > 0 } text
            ? text
            : $"{number}";

    public override void Reset()
    {
        int first, second, draws = 0;
        do
        {
            first = Draw(s_equationPart1);
            second = Draw(s_equationPart2);
        }
        while ($"{first * second}" == Answer && ++draws < MostDraws);
        if (Randoms.Game.Range(0, 2) == 0) (first, second) = (second, first);
        Prompt = $"{LocalizeNumber(first)} x {LocalizeNumber(second)} = ?";
        Answer = $"{first * second}";
        Title = AgeGateUtilities.GetLocalizedText(LocalizationKeys.Title);
    }

    public override bool IsValidResponse(string input) => input == Answer;

    public static class LocalizationKeys
    {
        public const string Title = "AGEGATE_MULTIPLICATION";
    }
}
