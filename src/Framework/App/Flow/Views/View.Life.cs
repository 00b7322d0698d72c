using Orvel.Analytics;

namespace Orvel.Flow;

// The steps of a view's life, in their order.
public partial class View
{
    private static FlowManager? Flow => FlowManager.IsInstanceNull ? null : FlowManager.Instance;

    /// <summary>The scene is there; the view isn't shown yet.</summary>
    public virtual void OnViewLoading(Dictionary<string, object?>? parameters) => Tell(component => component.OnViewLoading(parameters));

    /// <summary>The view is on top and will open next.</summary>
    public virtual void OnViewLoaded(Dictionary<string, object?>? parameters)
    {
        Enter(ViewStateId.Loaded, parameters);
        Tell(component => component.OnViewLoaded(parameters));
        _viewLoaded?.Invoke();
        FromViewKey = Flow?.LastActiveViewKey ?? "";
        FromActionKey = Flow?.LastUsedActionKey ?? "";
    }

    public virtual void OpenView(Dictionary<string, object?>? parameters)
    {
        Enter(ViewStateId.Opening, parameters);
        Tell(component => component.OpenView(parameters));
        StartOpeningSequence();
    }

    /// <summary>What lay over the view is gone.</summary>
    public virtual void GainFocus(Dictionary<string, object?>? parameters)
    {
        Enter(ViewStateId.Opening, parameters);
        Tell(component => component.GainFocus(parameters));
        StartFocusGainingSequence();
    }

    /// <summary>The view will be taken away.</summary>
    public virtual void CloseView(Dictionary<string, object?>? parameters)
    {
        Enter(ViewStateId.Closing, parameters);
        Tell(component => component.CloseView(parameters));
        StartClosingSequence();
    }

    /// <summary>Another view will open over this one.</summary>
    public virtual void LoseFocus(Dictionary<string, object?>? parameters)
    {
        Enter(ViewStateId.FocusLosing, parameters);
        Tell(component => component.LoseFocus(parameters));
        StartFocusLosingSequence();
    }

    /// <summary>Ends the telemetry of a view that has it open.</summary>
    internal void EndTelemetry()
    {
        if (TelemetryContext is not { TrackTelemetry: true } context) return;
        TelemetryContext = null;
        OrvelTelemetry.EndTimedEvent(context.ContextName);
        OrvelTelemetry.EndContext();
    }

    /// <summary>Ends with <see cref="OnViewOpened"/>, here at once; so do the other sequences with theirs.</summary>
    protected virtual void StartOpeningSequence()
    {
        Tell(component => component.StartOpeningSequence());
        OnViewOpened();
    }

    protected virtual void StartFocusGainingSequence()
    {
        Tell(component => component.StartFocusGainingSequence());
        OnFocusGain();
    }

    protected virtual void StartClosingSequence()
    {
        Tell(component => component.StartClosingSequence());
        OnViewClosed();
    }

    protected virtual void StartFocusLosingSequence()
    {
        Tell(component => component.StartFocusLosingSequence());
        OnFocusLost();
    }

    protected virtual void OnViewOpened()
    {
        Enter(ViewStateId.Opened, Parameters);
        Flow?.OnViewOpenedOrFocusGained();
        Tell(component => component.OnViewOpened());
        StartTelemetry();
    }

    protected virtual void OnFocusGain()
    {
        Enter(ViewStateId.Opened, Parameters);
        Flow?.OnViewOpenedOrFocusGained();
        Tell(component => component.OnFocusGain());
    }

    protected virtual void OnViewClosed()
    {
        Enter(ViewStateId.Closed, Parameters);
        Flow?.OnViewClosedOrFocusLost(Parameters);
        Tell(component => component.OnViewClosed());
        EndTelemetry();
    }

    protected virtual void OnFocusLost()
    {
        Enter(ViewStateId.FocusLost, Parameters);
        FlowManager.Instance.OnViewClosedOrFocusLost(Parameters);
        Tell(component => component.OnFocusLost());
    }

    private void StartTelemetry()
    {
        // What was told of the opening may have led on already.
        if (State is ViewStateId.Closing or ViewStateId.Closed || Flow?.CurrentViewNode is not { } node) return;
        TelemetryContext = new TelemetryContext(node.ContextName, node.TrackTelemetry);
        if (!node.TrackTelemetry) return;
        OrvelTelemetry.StartContext(TelemetryContext);
        OrvelTelemetry.StartTimedEvent(node.ContextName);
    }
}
