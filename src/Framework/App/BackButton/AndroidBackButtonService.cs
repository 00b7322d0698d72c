using Orvel.Flow;

namespace Orvel.Platforms.Android;

/// <summary>Gives a press of the back button to the first action of a screen's list that wants it. A press that none wants is lost.</summary>
public class AndroidBackButtonService
{
    /// <summary>The first comes first.</summary>
    protected readonly List<AndroidBackButtonAction> m_Actions = [];

    /// <summary>Takes the back button over from the flow.</summary>
    public virtual void Initialize(Dictionary<string, object?> parameters)
    {
        FlowManager.Instance.BackButtonReleased += OnBackButtonFired;
        PopulateActions();
        InitializeActions(parameters);
    }

    public virtual void CleanUp()
    {
        if (!FlowManager.IsInstanceNull) FlowManager.Instance.BackButtonReleased -= OnBackButtonFired;
        foreach (var action in m_Actions) action.CleanUp();
    }

    protected virtual void PopulateActions()
    {
    }

    protected virtual void InitializeActions(Dictionary<string, object?> parameters)
    {
        foreach (var action in m_Actions) action.Initialize(parameters);
    }

    protected virtual void OnBackButtonFired() => m_Actions.Find(action => action.CanTriggerAction())?.TriggerAction();
}
