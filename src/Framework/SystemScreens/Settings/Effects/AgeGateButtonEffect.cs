using Orvel.AgeGates;
using Orvel.SystemUi;

namespace Orvel.Settings;

/// <summary>Puts the gate before what a button of the settings does.</summary>
public partial class AgeGateButtonEffect : OTKButtonEffect, ISettingsConfigurable
{
    [Copied] public AgeGateChallengeType ChallengeType;

    /// <summary>The gate says that the way leads out of the app.</summary>
    [Copied] public bool _showLeavingAgeGate = true;

    /// <summary>Without it the gate before the settings counts, if there is one: the browser is never reached without any.</summary>
    [Copied] public bool UseAgeGate = true;

    /// <summary>As configured, for those who ask; the gate opens by its builder's own action.</summary>
    public string AgeGateFlowAction { get; set; } = "GO_TO_AGE_GATE";

    public SettingsConfiguration? Configuration
    {
        get;
        set
        {
            if (value is not null)
            {
                field = value;
                AgeGateFlowAction = value.AgeGateFlowAction;
            }
        }
    }

    public void ShowAgeGate(Action? onCancel, Action? onFail, Action? onSuccess)
    {
        var gate = new AgeGateBuilder { ChallengeType = ChallengeType, ShowLeavingAgeGate = _showLeavingAgeGate };
        gate.Cancelled += onCancel;
        gate.Failed += onFail;
        gate.Succeeded += onSuccess;
        gate.ShowAgeGate();
    }

    protected override void OnButtonReleased(IOTKButton button)
    {
        if (!ArePreconditionsSatisfied()) return;
        if (UseAgeGate || Configuration is not { ShouldUseAgeGate: true }) ShowAgeGate(OnAgeGateCancellation, OnAgeGateFailure, OnAgeGateSuccess);
        else OnAgeGateSuccess();
    }

    protected override void OnConfigurationUpdated(OrvelUIConfiguration? configuration)
    {
        if (configuration?.ButtonEffectsSettings.GetValueOrDefault(ConfigID) is not { } settings) return;
        if (settings.FlowAction.Length > 0) AgeGateFlowAction = settings.FlowAction;
        settings.UseAgeGate(ref UseAgeGate);
    }

    protected virtual bool ArePreconditionsSatisfied() => true;

    protected virtual void OnAgeGateCancellation()
    {
    }

    protected virtual void OnAgeGateFailure()
    {
    }

    protected virtual void OnAgeGateSuccess()
    {
    }
}
