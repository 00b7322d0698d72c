namespace Orvel.Flow.LoadingScreens;

/// <summary>
/// Covers the picture while the flow changes screens. This one is there at once and gone at once; others override a step and call
/// <see cref="OnShown"/> or <see cref="OnHidden"/> later. The flow waits while <see cref="IsBusy"/> is true.
/// </summary>
public partial class LoadingScreen : Behaviour
{
    /// <summary>Destroys the screen when it is hidden; the next change makes a new one.</summary>
    [Copied] public bool _destroyOnHidden;

    /// <summary>Switches the screen's object off when it is hidden.</summary>
    [Copied] public bool DeactivateAfterLoading = true;

    private bool _isBusy;
    private bool _isLeaving;

    public bool DestroyOnHidden
    {
        get => _destroyOnHidden;
        protected set => _destroyOnHidden = value;
    }

    /// <summary>True while the screen comes or goes.</summary>
    public virtual bool IsBusy
    {
        get => _isBusy;
        set => _isBusy = value;
    }

    /// <summary>True once nothing of the old screen is seen any more; the screen may still wait then, and the time is used.</summary>
    public virtual bool IsClosed => !IsBusy;

    /// <summary>
    /// While true the new screen doesn't open yet. A screen that is out of the picture, or nearly, may let it open before it has ended.
    /// </summary>
    public virtual bool IsInTheWay => IsBusy;

    /// <summary>Called once when the screen covers the picture.</summary>
    protected Action? ShowDelegate { get; private set; }

    /// <summary>Called once when the screen is gone.</summary>
    protected Action? HideDelegate { get; private set; }

    /// <summary>The parameters of the change that is covered.</summary>
    protected Dictionary<string, object?>? FlowParameters { get; private set; }

    public virtual void Show(Action? onShown, Dictionary<string, object?>? flowParameters)
    {
        FlowParameters = flowParameters;
        ShowDelegate += onShown;
        SceneObject.SetActive(true);
        IsBusy = true;
        _isLeaving = false;
        StartShowSequence();
    }

    public virtual void Hide(Action? onHidden)
    {
        HideDelegate += onHidden;
        IsBusy = true;
        _isLeaving = true;
        StartHideSequence();
    }

    protected virtual void StartShowSequence() => OnShowSequenceStarted();

    protected virtual void OnShowSequenceStarted() => OnShown();

    protected virtual void StartHideSequence() => OnHidingSequenceStarted();

    protected virtual void OnHidingSequenceStarted() => OnHidden();

    protected virtual void OnShown()
    {
        _isBusy = false;
        var shown = ShowDelegate;
        ShowDelegate = null;
        Guard.Raise(shown);
    }

    protected virtual void OnHidden()
    {
        // The next change may have needed the screen again before it was gone.
        if (!_isLeaving) return;
        var hidden = HideDelegate;
        HideDelegate = null;
        Guard.Raise(hidden);
        // So may who has just heard of the end.
        if (!_isLeaving) return;
        _isBusy = false;
        _isLeaving = false;
        if (DeactivateAfterLoading) SceneObject.SetActive(false);
        if (DestroyOnHidden) DestroyLoadingScreen();
    }

    protected virtual void DestroyLoadingScreen() => SceneObject.Destroy();

    protected override void OnDestroy()
    {
        ShowDelegate = null;
        HideDelegate = null;
    }
}
