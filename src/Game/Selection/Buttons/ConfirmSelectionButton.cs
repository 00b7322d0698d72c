namespace Orvel.Racing.VehicleSelection;

/// <summary>Takes a side one step on.</summary>
public sealed partial class ConfirmSelectionButton : SlidingSelectionButton
{
    public const string TAP_HINT_IDLE_ON = "IDLE_ON";
    public const string TAP_HINT_IDLE_OFF = "IDLE_OFF";

    /// <summary>Moves a hint while the button is there.</summary>
    [Copied] public Animator? m_TapHintAnimator;

    protected override void OnEnable()
    {
        m_TapHintAnimator.IfExists()?.SetTrigger(TAP_HINT_IDLE_ON);
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        m_TapHintAnimator.IfExists()?.SetTrigger(TAP_HINT_IDLE_OFF);
        base.OnDisable();
    }
}
