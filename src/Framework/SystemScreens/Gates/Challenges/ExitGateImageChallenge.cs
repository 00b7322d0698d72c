namespace Orvel.AgeGates;

/// <summary>The shirts beside the picture and the name of the app that the gate leads to.</summary>
public sealed class ExitGateImageChallenge : ExitGateChallenge
{
    public new const string Name = "ExitShapeImage";

    private readonly AppPicture _picture;
    private readonly string _appName;

    public ExitGateImageChallenge(AgeGateViewUi? ui, IReadOnlyList<string> images, Dictionary<string, object?>? parameters) : base(ui, images)
    {
        AgeGateTelemetry.AddProperty(AgeGateTelemetry.GateType, Name);
        (_picture, _appName) = (new AppPicture(parameters), parameters?.GetValueOrDefault("APP_NAME") as string ?? "");
        MessageDisplayDelayDuration = _picture.MessageDelay;
        TakeLayer(parameters);
    }

    public override void EnableUI()
    {
        SetupImageUI(UI?._exitGateAppImage, _picture);
        UI?.ShowLeavingAppDisclaimer = false;
        Reset();
    }

    protected override void SetLocalizedChallengeGraphicQuestion(string picture)
    {
        if (UI?._exitGateTitleText is not { } title) return;
        var end = AgeGateUtilities.GetLocalizedText("EXIT_GATE_WITH") + AgeGateUtilities.GetLocalizedText($"EXIT_GATE_{picture}");
        title.SetText(AgeGateUtilities.GetLocalizedText("EXIT_GATE_TO_DOWNLOAD"), _appName, AgeGateUtilities.GetLocalizedText("EXIT_GATE_TAP_THE_BLURB"), end);
        title.SetShown(true);
    }
}
