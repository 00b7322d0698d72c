using Orvel.Audio;
using Orvel.Patterns.Observer;
using Orvel.UI.Components;

namespace Orvel.Racing.Core;

/// <summary>A panel that slides between its shown and its hidden place. Its buttons work only while it is shown.</summary>
public partial class EliteUIPanel : SubjectObserver
{
    public enum ePanelStatus
    {
        NONE = 0,
        SHOWN = 1,
        SHOWING = 2,
        HIDDEN = 3,
        HIDING = 4,
    }

    /// <summary>Stands at its shown place in the scene, and hides at once when it is initialized.</summary>
    [Copied] public bool m_HideOnStart;

    /// <summary>Stands at its hidden place in the scene.</summary>
    [Copied] public bool m_HiddenAtStart;

    /// <summary>From the shown place to the hidden one, in the parent's space.</summary>
    [Copied] public Vector3 m_HiddenPositionDiff;

    /// <summary>The sound of showing.</summary>
    [Copied] public AudioClip? m_SFXShow;

    /// <summary>The sound of hiding.</summary>
    [Copied] public AudioClip? m_SFXHide;

    /// <summary>How it moves.</summary>
    [Copied] public Ease m_EaseType = Ease.Linear;

    /// <summary>How long a move takes, in seconds.</summary>
    [Copied] public float m_AnimationDuration = 0.3f;

    /// <summary>The buttons that rest while it is hidden.</summary>
    [Copied] public List<UIButton> m_UIButtons = [];

    /// <summary>The buttons work from the start of showing, not from its end.</summary>
    [Copied] public bool m_EnableButtonsWhileMovingIn;

    protected bool m_IsInit;

    private Tween m_Tweener;

    /// <summary>A move is over; tells whether the panel is hidden now.</summary>
    [UniqueListeners] public partial event Action<bool, EliteUIPanel>? OnCompleteCallback;

    public ePanelStatus CurrentStatus { get; protected set; } = ePanelStatus.SHOWN;

    /// <summary>How long a move takes; 0 while the panel is hidden.</summary>
    public float AnimationDuration
    {
        get => CurrentStatus == ePanelStatus.HIDDEN ? 0f : m_AnimationDuration;
        set => m_AnimationDuration = value;
    }

    /// <summary>The shown place.</summary>
    public Vector3 DefaultLocalPosition { get; set; }

    public Vector3 DefaultWorldPosition { get; set; }

    public virtual void Initialize()
    {
        if (m_IsInit) return;
        m_IsInit = true;
        var offset = m_HiddenAtStart ? m_HiddenPositionDiff : Vector3.Zero;
        DefaultLocalPosition = Transform.LocalPosition - offset;
        DefaultWorldPosition = Transform.Position - offset;
        if (m_HiddenAtStart) CurrentStatus = ePanelStatus.HIDDEN;
        else if (m_HideOnStart) Hide(0f, playSound: false);
    }

    public virtual void Show(bool playSound = true, bool triggerCallback = true) => Show(m_AnimationDuration, playSound, triggerCallback);

    public virtual void Hide(bool playSound = true, bool triggerCallback = true) => Hide(m_AnimationDuration, playSound, triggerCallback);

    /// <summary>With a duration of 0 it always acts; else only when the panel isn't shown or on its way there.</summary>
    public virtual void Show(float duration, bool playSound = true, bool triggerCallback = true)
    {
        Initialize();
        if (duration != 0f && CurrentStatus is ePanelStatus.SHOWN or ePanelStatus.SHOWING) return;
        if (m_EnableButtonsWhileMovingIn) SetButtonsEnabled(true);
        Move(isHiding: false, duration, triggerCallback);
        if (playSound && m_SFXShow.Exists()) AudioManager.Instance?.PlaySFX(m_SFXShow);
    }

    public virtual void Hide(float duration, bool playSound = true, bool triggerCallback = true)
    {
        Initialize();
        if (duration != 0f && CurrentStatus is ePanelStatus.HIDDEN or ePanelStatus.HIDING) return;
        SetButtonsEnabled(false);
        Move(isHiding: true, duration, triggerCallback);
        if (playSound && m_SFXHide.Exists()) AudioManager.Instance?.PlaySFX(m_SFXHide);
    }

    /// <summary>Ends a move at once, at its goal.</summary>
    public virtual void CompleteAnimation(bool triggerCallback = true)
    {
        if (CurrentStatus is ePanelStatus.SHOWING or ePanelStatus.HIDING && m_Tweener.IsAlive)
            Move(CurrentStatus == ePanelStatus.HIDING, 0f, triggerCallback);
    }

    /// <summary>Forgets where the panel is, so that the next move happens in any case.</summary>
    public virtual void ResetPanelStatus() => CurrentStatus = ePanelStatus.NONE;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Initialize();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_OnCompleteCallback = null;
        m_Tweener.Kill();
    }

    protected virtual void OnAnimationComplete(bool isHidden, bool triggerCallback)
    {
        CurrentStatus = isHidden ? ePanelStatus.HIDDEN : ePanelStatus.SHOWN;
        SetButtonsEnabled(!isHidden);
        if (triggerCallback) m_OnCompleteCallback?.Invoke(isHidden, this);
    }

    private void Move(bool isHiding, float duration, bool triggerCallback)
    {
        CurrentStatus = isHiding ? ePanelStatus.HIDING : ePanelStatus.SHOWING;
        m_Tweener.Kill();
        var goal = isHiding ? DefaultLocalPosition + m_HiddenPositionDiff : DefaultLocalPosition;
        if (duration != 0f)
        {
            m_Tweener = Transform.LocalMoveTo(goal, duration).Ease(m_EaseType).Done(() => OnAnimationComplete(isHiding, triggerCallback));
            return;
        }

        Transform.LocalPosition = goal;
        OnAnimationComplete(isHiding, triggerCallback);
    }

    private void SetButtonsEnabled(bool enabled)
    {
        foreach (var button in m_UIButtons)
            if (button.Exists()) button.SetEnabled(enabled);
    }
}
