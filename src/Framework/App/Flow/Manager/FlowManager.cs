using Orvel.Debugging;
using Orvel.Patterns.Singleton;
using Orvel.TouchInput;

namespace Orvel.Flow;

/// <summary>
/// Moves the app between its screens. A screen is a scene with a <see cref="View"/>; the flow tables name the screens and the actions that lead from
/// one to another. One change runs at a time, and fingers are off meanwhile. Observers hear of every change that shows a screen.
/// </summary>
public sealed partial class FlowManager : SingletonComponent<FlowManager>
{
    private readonly ViewStack _viewStack = new();

    /// <summary>Popped in the change under way; their scenes go when it ends.</summary>
    private readonly ViewStack _viewToPopStack = new();

    private readonly ChangeProgress _progress = new();

    /// <summary>Decides where an action leads, by the key of a screen; the last answer counts.</summary>
    public event Func<ActionNode, string>? RedirectAction;

    public Dictionary<string, ViewNode> Views { get; private set; } = [];

    /// <summary>The actions that hold on all screens.</summary>
    public Dictionary<string, ActionNode> FlowActions { get; private set; } = [];

    /// <summary>True from the start of a change until its screen is open.</summary>
    public bool IsBusy => _progress.IsBusy;

    /// <summary>The view on top.</summary>
    public View? CurrentView => _viewStack.Peek().IfExists();

    /// <summary>What the flow tables say about the view on top; null when it isn't in them.</summary>
    public ViewNode? CurrentViewNode => CurrentView is { } view ? Views.GetValueOrDefault(view.Key) : null;

    /// <summary>The key of the view that was on top when the last change began; empty before.</summary>
    public string LastActiveViewKey { get; private set; } = "";

    /// <summary>The key of the last action that was found.</summary>
    public string? LastUsedActionKey { get; private set; }

    /// <summary>Switches fingers off during every change.</summary>
    public bool IsIgnoringTouches { get; set; } = true;

    public bool IsViewOnTheStack(string viewKey) => _viewStack.IndexOf(viewKey) >= 0;

    /// <summary>Lets new objects appear in the view's scene.</summary>
    public void SetActiveScene(View view) => Scenes.SetActive(view.SceneObject.Scene);

    /// <summary>Lets new objects appear in the start-up scene again.</summary>
    public void ResetActiveScene()
    {
        if (Scenes.Find(InitializationScene) is { } scene) Scenes.SetActive(scene);
    }

    /// <summary>A view has closed or lost the focus. When all that were asked have, the next screen is displayed.</summary>
    public void OnViewClosedOrFocusLost(Dictionary<string, object?>? parameters)
    {
        if (!_progress.HaveAllLeft()) return;
        var change = _progress.Change!;
        StartRoutine(DisplayView(new ViewChange(change.Action, parameters, _progress.OnViewDisplayed, change.LoadingMode)));
    }

    /// <summary>A view has opened or got the focus back. When all have, the change is complete.</summary>
    public void OnViewOpenedOrFocusGained()
    {
        if (!_progress.HaveAllOpened()) return;
        var onViewDisplayed = _progress.OnViewDisplayed;
        _progress.OnViewDisplayed = null;
        OnLoadingSequenceCompleted(onViewDisplayed);
    }

    /// <summary>Runs the callback of a change and gives the fingers back.</summary>
    public void OnLoadingSequenceCompleted(OnViewDisplayed? onViewDisplayed)
    {
        try
        {
            onViewDisplayed?.Invoke();
        }
        catch (Exception failure)
        {
            Vudiror.LogException(Tag, failure);
        }

        // The callback may have begun the next change.
        if (!IsBusy) SetTouches(true);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _cloudSyncListener = SceneObject.Add<CloudSyncListener>();
        var script = GameEngine.Current.Script;
        script.OpenView = () => !IsBusy && CurrentView is { State: ViewStateId.Opened } view ? view.Key : null;
        script.TopScene = () => CurrentView?.SceneObject.Scene;
    }

    protected override void OnFrame() => WatchOrientation();

    /// <summary>Adds a parameter; the first value of a key stays.</summary>
    private static void AddParameter(Dictionary<string, object?> parameters, string key, object? value)
    {
        if (!parameters.TryAdd(key, value))
            Vudiror.Log(Tag, $"The parameter {key} was added twice: {parameters[key] ?? "null"} stays, {value ?? "null"} is left out");
    }

    /// <summary>A view that fails in a step is reported, and the flow goes on: one mistake must not leave it busy for good.</summary>
    private static bool Tell(View view, Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception failure)
        {
            Vudiror.LogException(Tag, failure, view);
            return false;
        }
    }

    private void SetTouches(bool on)
    {
        if (IsIgnoringTouches) TouchManager.Instance.IsHandlingTouches = on;
    }
}
