using Orvel.Flow;
using Orvel.UI.Components;

namespace Orvel.Platforms;

/// <summary>Says that the device is short of space. Its button closes the popup, or the program.</summary>
public sealed partial class MemoryWarningPopupView : View
{
    /// <summary>The parameter that makes the button end the program.</summary>
    public const string QUIT_APPLICATION_ON_CONFIRM_KEY = "QUIT_APPLICATION_ON_CONFIRM";

    /// <summary>The popup's one button.</summary>
    [Copied] public UIButton? m_ConfirmButton;

    private bool m_QuitApplicationOnpopupClosed;

    public override void OnViewLoaded(Dictionary<string, object?>? parameters)
    {
        base.OnViewLoaded(parameters);
        if (GetParameter(QUIT_APPLICATION_ON_CONFIRM_KEY) is bool quits) m_QuitApplicationOnpopupClosed = quits;
        if (m_ConfirmButton.Exists()) m_ConfirmButton.ButtonFiredResponse += OnConfirmed;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (m_ConfirmButton is not null) m_ConfirmButton.ButtonFiredResponse -= OnConfirmed;
    }

    private void OnConfirmed()
    {
        if (m_QuitApplicationOnpopupClosed) GameEngine.Current.Quit();
        else FlowManager.Instance.TriggerAction("CLOSE");
    }
}
