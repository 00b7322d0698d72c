using Orvel.SystemUi;

namespace Orvel.AgeGates;

/// <summary>Describes a parental gate, shows it and tells how it ended.</summary>
public sealed class AgeGateBuilder
{
    public event Action? Opened;
    public event Action? Succeeded;
    public event Action? Failed;
    public event Action? Cancelled;

    /// <summary>Only those hear it who listen when the flow's parameters are made.</summary>
    public event Action<AgeGateChallengeResult>? Closed;

    /// <summary>The configuration may replace it, unless it is forced.</summary>
    public AgeGateChallengeType ChallengeType { get; set; }

    public bool ForceBuilderChallengeType { get; set; }

    /// <summary>So many wrong answers fail the gate; with 0 the challenge decides.</summary>
    public int MaxAttempts { get; set; } = 2;

    /// <summary>A birth year of any age passes, and is kept.</summary>
    public bool SaveBirthYear { get; set; }

    public bool ShowChallengeMessage { get; set; } = true;

    public bool ShowTitle { get; set; } = true;

    public bool ShowCloseButton { get; set; } = true;

    public bool ShowResultMessage { get; set; } = true;

    /// <summary>Shows the note that the way leads out of the app.</summary>
    public bool ShowLeavingAgeGate { get; set; } = true;

    /// <summary>A tap beside the gate closes it.</summary>
    public bool FullScreenCloseButtonEnabled { get; set; } = true;

    /// <summary>The key of the note's text.</summary>
    public string? NoteMessage { get; set; } = AgeGateView.LeavingAppKey;

    /// <summary>The key of a text in place of the challenge's title.</summary>
    public string? TitleMessage { get; set; } = "";

    public OTKStyleResource? Style { get; set; }

    public string? FlowAction { get; set; } = "GO_TO_AGE_GATE";

    public IAgeGateChallengeObserver? ChallengeObserver { get; set; }

    /// <summary>Handed on itself, so what is added until the screen loads still counts.</summary>
    public Dictionary<string, object?> ChallengeParameters { get; } = [];

    /// <summary>More for the gate's screen; takes the place of what is said otherwise.</summary>
    public Dictionary<string, object?> FlowParameters { get; } = [];

    /// <summary>Runs a deed behind a gate of that kind, or at once where none is wanted.</summary>
    public static void Protect(bool useGate, Action deed, AgeGateChallengeType type = AgeGateChallengeType.Default, bool showLeaving = true)
    {
        if (!useGate)
        {
            deed();
            return;
        }

        var gate = new AgeGateBuilder { ChallengeType = type, ShowLeavingAgeGate = showLeaving };
        gate.Succeeded += deed;
        gate.ShowAgeGate();
    }

    public Dictionary<string, object?> CreateFlowParameters()
    {
        var parameters = Describe();
        if (ChallengeType != AgeGateChallengeType.Default) parameters[AgeGateView.FlowParameterKeys.ChallengeType] = ChallengeType;
        foreach (var (key, value) in FlowParameters) parameters[key] = value;
        return parameters;
    }

    public void ShowAgeGate() => ShowAgeGate(CreateFlowParameters());

    public void ShowAgeGate(Dictionary<string, object?>? parameters) => DialogBuilder.TriggerFlowAction(FlowAction, parameters);

    private Dictionary<string, object?> Describe() => new()
    {
        ["STYLE"] = Style,
        [AgeGateView.FlowParameterKeys.ClosedAction] = OnClosed + Closed,
        [AgeGateView.FlowParameterKeys.OpenedAction] = (Action)(() => Guard.Raise(Opened)),
        [AgeGateView.FlowParameterKeys.MaxAttempts] = MaxAttempts,
        [AgeGateView.FlowParameterKeys.SaveBirthYear] = SaveBirthYear,
        [AgeGateView.FlowParameterKeys.ShowChallengeMessage] = ShowChallengeMessage,
        [AgeGateView.FlowParameterKeys.ShowTitle] = ShowTitle,
        [AgeGateView.FlowParameterKeys.ShowCloseButton] = ShowCloseButton,
        [AgeGateView.FlowParameterKeys.ShowResultMessage] = ShowResultMessage,
        [AgeGateView.FlowParameterKeys.ShowNoteMessage] = ShowLeavingAgeGate,
        [AgeGateView.FlowParameterKeys.FullScreenCloseButton] = FullScreenCloseButtonEnabled,
        [AgeGateView.FlowParameterKeys.ChallengeParameters] = ChallengeParameters,
        [AgeGateView.FlowParameterKeys.NoteMessage] = NoteMessage,
        [AgeGateView.FlowParameterKeys.ForceBuilderChallengeType] = ForceBuilderChallengeType,
        [AgeGateView.FlowParameterKeys.TitleMessage] = TitleMessage,
        [AgeGateView.FlowParameterKeys.ChallengeObserver] = ChallengeObserver,
    };

    private void OnClosed(AgeGateChallengeResult result) => Guard.Raise(result switch
    {
        AgeGateChallengeResult.Success => Succeeded,
        AgeGateChallengeResult.Failed => Failed,
        _ => Cancelled,
    });
}
