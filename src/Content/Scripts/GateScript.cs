using Orvel.AgeGates;
using Orvel.Audio;
using Orvel.Audio.Voiceovers;
using Orvel.Core;
using Orvel.Flow;
using Orvel.Localization;
using Orvel.Ratings;

namespace Orvel.Content.Scripts;

/// <summary>Lets scripts play the grown-up.</summary>
internal static class GateScript
{
    private const float LongestWait = 30f;

    public static void Register(ScriptHooks script)
    {
        script.Commands["answer"] = static words => Answer(words.Take("wrong"));
        script.Commands["gate"] = static words => Show(words.Next("the kind of gate"));
        script.Add("rate", static _ => RateThisAppManager.Instance.TriggerRateThisApp());
        script.Reports["settings"] = Describe;
        script.Starting += ReplaceDocuments;
    }

    private static void ReplaceDocuments()
    {
        foreach (var key in (string[])["LegalPopup", "RateThisApp", "Settings"])
            if (Preferences.GetText($"Configs/{key}", "") is { Length: > 0 } json) PromotionScript.Replace(key, json);
    }

    private static IEnumerator<bool> Show(string kind)
    {
        if (!Enum.TryParse<AgeGateChallengeType>(kind, out var type)) throw new ScriptException($"there is no gate \"{kind}\"");
        var gate = new AgeGateBuilder
        {
            ChallengeType = type,
            ChallengeParameters = { ["AgeRange"] = 100, ["MinimumAge"] = 18, ["APP_NAME"] = "Sunny Paint" },
        };
        gate.ChallengeParameters["IMAGE_SHAPE_GATE"] = Resources.Load<Texture2D>("Sprites/ExitGate/Sun");
        if (type == AgeGateChallengeType.CustomMixedAudienceGate) gate.FlowAction = "GO_TO_MIXED_AUDIENCE_AGE_GATE";
        gate.ShowAgeGate();
        yield return true;
    }

    private static IEnumerator<bool> Answer(bool isWrong)
    {
        for (var end = Clock.UnscaledTime + LongestWait; FlowManager.Instance.CurrentView is not AgeGateView { State: ViewStateId.Opened };)
        {
            if (Clock.UnscaledTime > end) throw new ScriptException("no gate has opened");
            yield return true;
        }

        var gate = ((AgeGateView)FlowManager.Instance.CurrentView).AgeGate;
        if (gate?.Challenge is PictureChallenge pictures)
        {
            gate.AttemptChallenge(isWrong ? "Nothing" : pictures.Answer);
            yield break;
        }

        foreach (var digit in (gate?.Challenge as IAnswerableChallenge)?.Answer ?? throw new ScriptException("this gate has no answer to type"))
        {
            // The keys begin with 1 and end with 0.
            var key = Key.Digit1 + (digit - '0' + (isWrong ? 0 : 9)) % 10;
            foreach (var isDown in (bool[])[true, false])
            {
                Keys.Feed(key, isDown);
                yield return true;
            }
        }
    }

    internal static string Describe()
    {
        static string Word(bool isOn) => isOn ? "on" : "off";
        return $"music {Word(AudioManager.Instance is { IsMusicMuted: false })}, sounds {Word(AudioManager.Instance is { IsSFXMuted: false })}, " +
            $"voices {Word(VoiceoverManager.Instance.IsEnabled)}, language {CoreServices.Get<ILocalizationService>()?.Locale?.ID}, " +
            $"quality {TierManager.Instance.CurrentTier}, buttons {(GameStatus.Instance.FlipControlsEnabled ? "swapped" : "as usual")}";
    }
}
