using Orvel.Engine.UI;

namespace Orvel.AgeGates;

/// <summary>Shows developers the answer. It hides itself, and works only when somebody shows it again.</summary>
public sealed partial class ChallengePromptDebugUI : Component
{
    [Copied] public Label? _text;

    public void SetDebugDisplay(AgeGateChallenge? challenge)
    {
        if (SceneObject.IsActive && ParseAnswerFromChallenge(challenge) is { Length: > 0 } answer) _text?.Text = answer;
    }

    public string ParseAnswerFromChallenge(AgeGateChallenge? challenge)
    {
        if (challenge is IAnswerableChallenge answerable) return answerable.Answer ?? "";
        SceneObject.SetActive(false);
        return "";
    }

    protected override void OnCreate() => SceneObject.SetActive(false);
}
