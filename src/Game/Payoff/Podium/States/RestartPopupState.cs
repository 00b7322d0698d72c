using static Orvel.Racing.Core.GameConstants.FlowManagerConstants;

namespace Orvel.Racing.Payoff;

/// <summary>Offers another race when player one didn't win.</summary>
public sealed partial class RestartPopupState : MachineState
{
    [Copied] public PayoffView m_PayoffView = null!;

    /// <summary>The podiums, which rise while the popup comes, so that it doesn't cover the cars on them.</summary>
    [Copied] public List<Transform> m_Podiums = [];

    /// <summary>How far the podiums rise, in tiles, and how long that takes, in seconds.</summary>
    [Copied] public float m_Rise = 0.17f, m_RiseDuration = 0.5f;

    public override void Initialize(MachineContext context)
    {
        base.Initialize(context);
        m_PayoffView.OnFocused += OnFocused;
    }

    public override void StartState()
    {
        base.StartState();
        if (PayoffFlow.HasPlayerOneWon || !PayoffFlow.OpenPopup(Actions.GO_TO_PAYOFF_LOSE_RETRY_POPUP))
        {
            EndState();
            return;
        }

        foreach (var podium in m_Podiums) podium.LocalMoveBy(new Vector3(0f, m_Rise, 0f), m_RiseDuration).Ease(Ease.OutBack);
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
