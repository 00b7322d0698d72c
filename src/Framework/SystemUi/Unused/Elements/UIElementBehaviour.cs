using Orvel.UI;

namespace Orvel.SystemUi;

/// <summary>
/// A part of a screen that is shown and hidden with transitions. Requests made before the element is created are carried out when it is.
/// </summary>
public partial class UIElementBehaviour : Behaviour, IUIElement
{
    /// <summary>The element plays copies of these.</summary>
    [Copied] public TransitionAsset? _hideTransition;

    [Copied] public TransitionAsset? _showTransition;

    private bool _isHideRequested;
    private bool _isShowRequested;

    public event Action<IHideable>? Hidden;

    public event Action<IShowable>? Shown;

    public event Action? HideTransitionStarted;

    public event Action? ShowTransitionStarted;

    [Copied] public string ID { get; set; } = "";

    public TransitionAsset? HideTransitionInstance { get; private set; }

    public TransitionAsset? ShowTransitionInstance { get; private set; }

    public virtual void Hide()
    {
        _isHideRequested = !Play(HideTransitionInstance, ShowTransitionInstance, HideTransitionStarted);
        _isShowRequested = false;
    }

    public virtual void Show()
    {
        _isShowRequested = !Play(ShowTransitionInstance, HideTransitionInstance, ShowTransitionStarted);
        _isHideRequested = false;
    }

    protected override void OnCreate()
    {
        HideTransitionInstance = CopyOf(_hideTransition);
        if (_isHideRequested && HideTransitionInstance is not null) Hide();
        ShowTransitionInstance = CopyOf(_showTransition);
        if (_isShowRequested && ShowTransitionInstance is not null) Show();
    }

    protected override void OnEnable()
    {
        HideTransitionInstance?.Completed += OnHideCompleted;
        ShowTransitionInstance?.Completed += OnShowCompleted;
    }

    protected override void OnDisable()
    {
        HideTransitionInstance?.Completed -= OnHideCompleted;
        ShowTransitionInstance?.Completed -= OnShowCompleted;
    }

    protected override void OnDestroy()
    {
        HideTransitionInstance.IfExists()?.DestroyNow();
        ShowTransitionInstance.IfExists()?.DestroyNow();
    }

    private static bool Play(TransitionAsset? transition, TransitionAsset? opposite, Action? started)
    {
        opposite?.StopTransition();
        if (transition is null) return false;
        transition.StartTransition();
        Guard.Raise(started);
        return true;
    }

    private TransitionAsset? CopyOf(TransitionAsset? template)
    {
        var copy = (TransitionAsset?)template.IfExists()?.Clone();
        copy?.Subject = Transform;
        return copy;
    }

    private void OnHideCompleted(ITransition transition) => Hidden?.Invoke(this);

    private void OnShowCompleted(ITransition transition) => Shown?.Invoke(this);
}

/// <summary>Base class for elements that are shown as long as a condition is met.</summary>
public abstract class ConditionalElementBehaviour : UIElementBehaviour
{
    public abstract bool ShouldShow { get; }

    public void Refresh()
    {
        if (ShouldShow) Show();
        else Hide();
    }
}
