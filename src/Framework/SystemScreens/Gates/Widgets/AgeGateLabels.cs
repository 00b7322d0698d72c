using Orvel.SystemUi;

namespace Orvel.AgeGates;

/// <inheritdoc cref="IAgeGateLabels"/>
public sealed partial class AgeGateLabels : Component, IAgeGateLabels
{
    [Copied] public OTKText? _bottomTitleText;
    [Copied] public OTKText? _challengePromptText;
    [Copied] public OTKText? _detailedMessage;
    [Copied] public OTKText? _middleTitleText;
    [Copied] public OTKText? _titleText;
    [Copied] public OTKText? _topTitleText;
    [Copied] public OTKText? _userInputText;

    public string? BottomTitle { get => Read(_bottomTitleText); set => Write(_bottomTitleText, value); }

    public string? ChallengePrompt { get => Read(_challengePromptText); set => Write(_challengePromptText, value); }

    public string? DetailedMessage { get => Read(_detailedMessage); set => Write(_detailedMessage, value); }

    public string? MiddleTitle { get => Read(_middleTitleText); set => Write(_middleTitleText, value); }

    public string? Title { get => Read(_titleText); set => Write(_titleText, value); }

    public string? TopTitle { get => Read(_topTitleText); set => Write(_topTitleText, value); }

    public string? UserInput { get => Read(_userInputText); set => Write(_userInputText, value); }

    private static string Read(OTKText? label) => label.IfExists()?.Value ?? "";

    private static void Write(OTKText? label, string? text)
    {
        label.SetShown(!string.IsNullOrEmpty(text));
        label.IfExists()?.SetValue(text);
    }
}
