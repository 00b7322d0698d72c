using Orvel.Analytics;
using Orvel.Debugging;
using Orvel.Patterns.Observer;

namespace Orvel.Flow;

/// <summary>
/// One screen of the app, on an object that is named like its scene. The flow manager leads it through its life; each step tells the observers and
/// the <see cref="ViewComponent"/>s under the view. A view that needs time overrides a sequence and calls its end itself, later.
/// </summary>
public partial class View : SubjectObserver
{
    /// <summary>Called when the view has been loaded.</summary>
    protected Action? _viewLoaded;

    /// <summary>The view's key in the flow tables.</summary>
    public string Key { get; set; } = "";

    public ViewStateId CurrentStateId { get; private set; } = ViewStateId.Closed;

    public ViewStateId State => CurrentStateId;

    /// <summary>What the view was told last.</summary>
    public Dictionary<string, object?>? Parameters { get; protected set; }

    /// <summary>The components on the view's object and below it, inactive ones included.</summary>
    public List<ViewComponent> ViewComponents { get; } = [];

    /// <summary>The view's context while it is open.</summary>
    public TelemetryContext? TelemetryContext { get; private set; }

    /// <summary>The key of the view that was on top before this one was loaded.</summary>
    public string FromViewKey { get; private set; } = "";

    /// <summary>The key of the action that led here.</summary>
    public string FromActionKey { get; private set; } = "";

    /// <summary>While true the flow waits before it shows the view.</summary>
    public bool IsLoading { get; private set; }

    /// <summary>False until the flow has asked the view to open.</summary>
    internal bool HasOpened { get; set; }

    /// <summary>Whether actions that waited for the end of a change may run on this view.</summary>
    public virtual bool HandlesQueuedActions => true;

    /// <summary>True for a view that has to prepare itself and then calls <see cref="StopLoading"/>.</summary>
    protected virtual bool InitialLoadingState => false;

    public void StartLoading() => IsLoading = true;

    public void StopLoading() => IsLoading = false;

    public object? GetParameter(string key) => Parameters?.GetValueOrDefault(key);

    /// <summary>Finds the view's components anew, after some came or went.</summary>
    public void InitViewComponents()
    {
        ViewComponents.Clear();
        SceneObject.GetAllInChildren(ViewComponents, true);
        foreach (var component in ViewComponents) component.CurrentView = this;
    }

    /// <summary>Asked before an action runs on this view; one component that refuses is enough. All are asked.</summary>
    public virtual bool OnTriggerAction(string actionKey, Dictionary<string, object?>? parameters)
    {
        var isAllowed = true;
        Tell(component => isAllowed &= component.OnTriggerAction(actionKey, parameters));
        return isAllowed;
    }

    /// <summary>An action led to this view while it was on top already.</summary>
    public virtual void HandleAction(string actionKey, Dictionary<string, object?>? parameters) =>
        Tell(component => component.HandleAction(actionKey, parameters));

    protected override void OnCreate()
    {
        CurrentStateId = ViewStateId.Closed;
        IsLoading = InitialLoadingState;
        InitViewComponents();
    }

    private void Enter(ViewStateId state, Dictionary<string, object?>? parameters)
    {
        CurrentStateId = state;
        Parameters = parameters;
        NotifyObservers(parameters);
    }

    /// <summary>Runs a step on each component; one that fails is reported and doesn't stop the others.</summary>
    private void Tell(Action<ViewComponent> step)
    {
        for (var i = 0; i < ViewComponents.Count; i++)
        {
            var component = ViewComponents[i];
            if (!component.Exists()) continue;
            try
            {
                step(component);
            }
            catch (Exception failure)
            {
                Vudiror.LogException(nameof(FlowManager), failure, component);
            }
        }
    }
}
