using Orvel.Flow.Prompts;
using Orvel.TouchInput;
using IButton = Orvel.Platforms.IButton;

namespace Orvel.Flow;

// What comes from outside: the back button, the screen's turns, and the copy of the player's data that follows each change.
public sealed partial class FlowManager
{
    private IButton? _backButton;
    private Action? _backButtonReleased;
    private long _backButtonTakenAt = -1;
    private IConfirmationDialog? _appQuitConfirmationDialog;
    private ScreenOrientation _previousOrientation;
    private CloudSyncListener? _cloudSyncListener;

    /// <summary>While anybody listens, a press of the back button goes to the listeners alone.</summary>
    public event Action? BackButtonReleased
    {
        add => _backButtonReleased += value;
        remove => _backButtonReleased -= value;
    }

    /// <summary>Raised in the first frame, and when the screen turns between upright and lying.</summary>
    public event Action<ScreenOrientation>? OrientationChanged;

    /// <summary>All listeners of the back button, for a screen that gives them back later.</summary>
    public Action? BackButtonReleasedAction => _backButtonReleased;

    public IButton? BackButton
    {
        get => _backButton;
        set => SetBackButton(value);
    }

    /// <summary>Asks whether to quit, on the screens that exit on back.</summary>
    public IConfirmationDialog? AppQuitConfirmationDialog
    {
        set => _appQuitConfirmationDialog = value;
    }

    /// <summary>Sends the player's data off after each change of screen.</summary>
    public bool IsCloudSyncOnSceneChangeEnabled
    {
        set
        {
            if (_cloudSyncListener.Exists()) _cloudSyncListener.AllowPushCloudValues = value;
        }
    }

    public void SetBackButton(IButton? button)
    {
        if (Existence.ExistsAny(_backButton)) _backButton.Pressed -= OnBackButtonPressed;
        _backButton = button;
        if (button is null) return;
        button.Pressed -= OnBackButtonPressed;
        button.Pressed += OnBackButtonPressed;
    }

    /// <summary>Gives the back button back to the flow.</summary>
    public void ClearBackButtonAction() => _backButtonReleased = null;

    /// <summary>
    /// Whoever hears the back button by itself asks before it acts on a press: false when somebody has acted on this one, or a change is under way.
    /// So one press never closes two things.
    /// </summary>
    public bool TakeBackButton()
    {
        // Fingers are off during every change, and so is the back button.
        var isOff = !TouchManager.IsInstanceNull && !TouchManager.Instance.IsHandlingTouches;
        if (isOff || _backButtonTakenAt == Clock.FrameCount) return false;
        _backButtonTakenAt = Clock.FrameCount;
        return true;
    }

    private void OnBackButtonPressed()
    {
        if (!TouchManager.IsInstanceNull && CurrentViewNode is { } current && FindBackAnswer(current) is { } answer && TakeBackButton()) answer();
    }

    private Action? FindBackAnswer(ViewNode current)
    {
        if (_backButtonReleased is { } listeners) return listeners;
        if (current.ExitsOnBack) return _appQuitConfirmationDialog is { } dialog ? dialog.Show : null;
        return current.DefaultAction.Length > 0 ? () => TriggerAction(current.DefaultAction) : null;
    }

    private void WatchOrientation()
    {
        var orientation = Screen.Orientation switch
        {
            ScreenOrientation.PortraitUpsideDown => ScreenOrientation.Portrait,
            ScreenOrientation.LandscapeRight => ScreenOrientation.LandscapeLeft,
            var other => other,
        };
        if (orientation == _previousOrientation) return;
        _previousOrientation = orientation;
        Guard.Raise(OrientationChanged, orientation);
    }
}
