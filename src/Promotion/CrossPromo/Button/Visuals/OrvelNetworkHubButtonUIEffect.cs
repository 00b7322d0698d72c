using Orvel.Debugging;

namespace Orvel.CrossPromo;

/// <summary>Base of what covers the change of icons on the hub's button, on the same object. By itself it leaves the first icon on.</summary>
public partial class OrvelNetworkHubButtonUIEffect : Behaviour
{
    /// <summary>For effects that move by a tween, as is the next.</summary>
    [Copied] public Ease m_EaseType;
    [Copied] public bool m_CanPause = true;

    private OrvelNetworkHubButton? m_OrvelNetworkHubButton;

    /// <summary>Ends with the effect.</summary>
    protected Tween CurrentTween { get; set; }

    /// <summary>The next icon is due: call <see cref="ChangeIcon"/> when it may come.</summary>
    public virtual void StartEffect()
    {
    }

    /// <summary>The button begins to slide in.</summary>
    public virtual void PlaySlideEffect()
    {
    }

    public virtual void StopEffect(bool stopAnimation)
    {
        if (stopAnimation) CurrentTween.Kill();
    }

    protected virtual bool CanSwitchIcon() => true;

    protected virtual void ChangeIcon()
    {
        if (CanSwitchIcon())
            m_OrvelNetworkHubButton.IfExists()?.SetCurrentStatus(OrvelNetworkHubButtonService.OrvelNetworkHubButtonStatus.SWITCH_ICON);
    }

    protected override void OnCreate()
    {
        if ((m_OrvelNetworkHubButton = Get<OrvelNetworkHubButton>()) is null) Vudiror.LogException("Cannot find component", this);
    }

    protected override void OnDestroy() => CurrentTween.Kill();
}
