using Orvel.Patterns.Observer;
using Orvel.UI.Components;

namespace Orvel.AgeGates.Legacy;

/// <summary>The parts of a gate's screen that is made of mesh buttons.</summary>
public sealed partial class LegacyAgeGateViewUi : Observer, IAgeGateViewUi
{
    [Copied] public UIButton? CloseButton;
    [Copied] public UIButton? FullScreenCloseButton;
    [Copied] public SceneObject? LeavingAppDisclaimerText;
    [Copied] public SceneObject? _titleText;
    [Copied] public SceneObject? _challengeMessage;

    public Action? CloseButtonAction { get; set; }

    public bool ShowChallengeMessage { get; set => _challengeMessage.SetShown(field = value); } = true;

    public bool ShowCloseButton { get; set => CloseButton.SetShown(field = value); } = true;

    public bool ShowTitle { get; set => _titleText.SetShown(field = value); } = true;

    public bool ShowLeavingAppDisclaimer { get; set => LeavingAppDisclaimerText.SetShown(field = value); } = true;

    public bool FullScreenCloseButtonEnabled
    {
        get;
        set
        {
            field = value;
            FullScreenCloseButton.IfExists()?.SetEnabled(value);
        }
    } = true;

    public void RegisterObservers()
    {
        CloseButton.IfExists()?.RegisterObserver(this);
        FullScreenCloseButton.IfExists()?.RegisterObserver(this);
    }

    public void UnregisterObservers()
    {
        CloseButton.IfExists()?.UnregisterObserver(this);
        FullScreenCloseButton.IfExists()?.UnregisterObserver(this);
    }

    public void OnCloseButtonReleased() => CloseButtonAction?.Invoke();

    public override void OnNotify(ISubject subject, object? args)
    {
        if (CloseButton?.IsFired(subject, args) is true || FullScreenCloseButton?.IsFired(subject, args) is true) OnCloseButtonReleased();
    }

    protected override void OnEnable() => RegisterObservers();

    protected override void OnDisable() => UnregisterObservers();
}
