using Orvel.Advertising.Helpers;
using Orvel.AgeGates.Legacy.Views;
using Orvel.Configurations;
using Orvel.Flow;
using Orvel.Saving;

namespace Orvel.Advertising.Views;

/// <summary>
/// The older gate before advertisements, with a keypad for the year of birth. When no warning is due it leads on, and records nothing.
/// </summary>
public partial class AdvertisementAgeGate : BirthYearAgeGateView
{
    public const string PassedAdvertisementAgeGateKey = AdvertisementWarningView.PASSED_AGEGATE_KEY;
    public const string ExitOnFailKey = "ExitOnAdvertisementAgeGateFail";

    /// <summary>Holds the question.</summary>
    [Copied] public SceneObject? m_AgeGateObject;

    /// <summary>Says why it is asked, unless "UseMessageBox" is off.</summary>
    [Copied] public SceneObject? m_MessageBox;

    private bool _isOver;
    private bool _isLeaving;

    protected virtual string NextViewKey => "GO_TO_MAIN_MENU";

    /// <summary>It is no popup, so a gate's own two actions lead nowhere. "CLOSE" comes also from the cross and the back button.</summary>
    public override bool OnTriggerAction(string actionKey, Dictionary<string, object?>? parameters)
    {
        if (actionKey == FlowActionKeys.Close) OnCancelled();
        return actionKey is not (FlowActionKeys.Close or FlowActionKeys.Success) && base.OnTriggerAction(actionKey, parameters);
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        _isOver = _isLeaving = !AdvertisementHelper.ShouldShowAdvertisementWarning();
        m_AgeGateObject?.SetActive(!_isLeaving);
        m_MessageBox?.SetActive(!_isLeaving && ConfigurationManager.Instance.GetBoolValue("UseMessageBox", true));
    }

    protected override void OnLateFrame()
    {
        if (_isLeaving && !FlowManager.Instance.IsBusy) _isLeaving = !FlowManager.Instance.TriggerAction(NextViewKey);
    }

    protected override void OnSuccess() => End(true, false);

    protected override void OnFailed() => End(false, ConfigurationManager.Instance.GetBoolValue(ExitOnFailKey, true));

    protected override void OnCancelled() => End(false, ConfigurationManager.Instance.GetBoolValue(ExitOnFailKey));

    private void End(bool isPassed, bool quits)
    {
        if (_isOver) return;
        _isOver = true;
        SaveManager.Instance.Save(PassedAdvertisementAgeGateKey, isPassed);
        if (quits) GameEngine.Current.Quit();
        else _isLeaving = true;
    }
}
