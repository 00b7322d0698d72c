using System.Linq;
using System.Text;
using Orvel.SystemUi;

namespace Orvel.Settings;

/// <summary>Questions and their answers. A pair of which a text is missing leaves an empty line.</summary>
public sealed class HowToPlaySection : TextSection
{
    protected override string BuildText(SettingsConfiguration configuration)
    {
        var text = new StringBuilder();
        foreach (var (questionKey, answerKey) in configuration.HowToPlay)
        {
            if (OTKText.GetLocalizedText(questionKey, null) is { Length: > 0 } question &&
                OTKText.GetLocalizedText(answerKey, null) is { Length: > 0 } answer)
            {
                text.AppendJoin("", question.Split('\n').Select(static line => $"<b>{line}</b>\n")).Append(answer).Append('\n');
            }

            text.Append('\n');
        }

        return text.ToString().Trim('\n');
    }
}
