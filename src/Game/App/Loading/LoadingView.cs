using Orvel.Flow;

namespace Orvel.Racing.Core;

/// <summary>A screen that stays as it is until the loading screen covers it.</summary>
public partial class LoadingView : View
{
    private bool m_WaitForLoadingScreen;

    public override bool OnTriggerAction(string actionKey, Dictionary<string, object?>? parameters)
    {
        m_WaitForLoadingScreen = CustomFlowManager.Instance.GetActionNode(actionKey) is { Loading: true };
        Parameters = parameters;
        return base.OnTriggerAction(actionKey, parameters);
    }

    protected override void StartClosingSequence()
    {
        var screen = m_WaitForLoadingScreen ? OVLoadingScreen.Current : null;
        m_WaitForLoadingScreen = false;
        if (screen is null) base.StartClosingSequence();
        else screen.Show(base.StartClosingSequence, Parameters);
    }
}
