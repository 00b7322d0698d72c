using static Orvel.Racing.Core.GameConstants.FlowManagerConstants;

namespace Orvel.Racing.Payoff;

/// <summary>Offers another race when player one didn't win.</summary>
public sealed partial class RestartPopupState : MachineState
{
    [Copied] public PayoffView m_PayoffView = null!;

    public override void Initialize(MachineContext context)
    {
        base.Initialize(context);
        m_PayoffView.OnFocused += OnFocused;
    }

    public override void StartState()
    {
        base.StartState();
        if (PayoffFlow.HasPlayerOneWon || !PayoffFlow.OpenPopup(Actions.GO_TO_PAYOFF_LOSE_RETRY_POPUP)) EndState();
    }

    public override void CleanUp()
    {
        base.CleanUp();
        m_PayoffView.OnFocused -= OnFocused;
    }

    private void OnFocused(string popup)
    {
        if (!IsStateActive || popup != Views.PAYOFF_LOSE_RETRY_POPUP) return;
        if (m_PayoffView.GetParameter(PayoffLoseRetryPopupView.EXIT_KEY) is PayoffLoseRetryPopupView.RESTART_KEY)
            m_PayoffView.TriggerFlowAction(Actions.GO_TO_GAME_SCENE, null);
        else EndState();
    }
}
