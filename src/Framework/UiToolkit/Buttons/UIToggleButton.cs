using Orvel.Audio;
using Orvel.Sprites;
using Orvel.Sprites.Animations;
using Orvel.TouchInput;
using Orvel.TouchInput.Components;

namespace Orvel.UI.Components;

/// <summary>A switch: each tap turns it on or off. Observers hear of its states as those of a button.</summary>
public partial class UIToggleButton : BaseTouchable, IButton
{
    /// <summary>Tells a group and other listeners which button it is.</summary>
    [Copied] public int UIButtonID;

    /// <summary>Played when a tap turns the button on.</summary>
    [Copied] public AudioClip? ButtonFireSFX;

    /// <summary>Played when a tap turns the button off.</summary>
    [Copied] public AudioClip? ButtonIsDownSFX;

    /// <summary>The clip of an animated face that shows it on.</summary>
    [Copied] public int ButtonOnAnimationId;

    /// <summary>The clip of an animated face that shows it off.</summary>
    [Copied] public int ButtonOffAnimationId = 1;

    [Copied] public string ButtonOnSpriteName = "";

    [Copied] public string ButtonOffSpriteName = "";

    /// <summary>Lower values are offered fingers first.</summary>
    [Copied] public TouchPriority TouchPriority = TouchPriority.Lowest;

    /// <summary>Keeps fingers from what lies behind.</summary>
    [Copied] public bool SwallowsTouches = true;

    /// <summary>Takes presses also while other fingers are down.</summary>
    [Copied] public bool UseMultiTouches = true;

    [Copied] public bool ButtonOn = true;

    /// <summary>A picture on the face.</summary>
    [Copied] public OrvelSprite? IconSprite;

    [Copied] public string ButtonOnIconSpriteName = "";

    [Copied] public string ButtonOffIconSpriteName = "";

    /// <summary>A button that is off looks on while it is held.</summary>
    [Copied] public bool UseButtonPressState = true;

    /// <summary>The held look changes the icon too.</summary>
    [Copied] public bool SwitchIconOnButtonPress;

    /// <summary>The face; the object's own sprite when left empty.</summary>
    [Copied] public OrvelSprite? Sprite;

    private OrvelAnimatedSprite? _animatedSprite;

    public ButtonComponent? ButtonCtrl { get; private set; }

    private bool ShowsPress => UseButtonPressState && !ButtonOn;

    /// <summary>Turns the button on or off without a sound.</summary>
    public virtual void SetButtonOn(bool on)
    {
        Initialize();
        ButtonOn = on;
        ShowFace(on);
        ShowIcon(on);
    }

    /// <summary>Begins to take fingers; once.</summary>
    public virtual void Initialize()
    {
        if (ButtonCtrl is not null) return;
        ButtonCtrl = new ButtonComponent(this);
        ButtonCtrl.RegisterTouchComponent(TouchPriority);
        ButtonCtrl.TouchHandler.SwallowsTouches = SwallowsTouches;
        ButtonCtrl.TouchHandler.HandleMultipleTouch = UseMultiTouches;
        _animatedSprite = Get<OrvelAnimatedSprite>();
        Sprite = Sprite.IfExists() ?? Get<OrvelSprite>();
    }

    public virtual bool OnButtonDown()
    {
        if (!IsActive) return false;
        ShowPress(true);
        IsTouchLocked = true;
        Tell(ButtonComponentState.ButtonDown);
        return true;
    }

    public virtual void OnButtonUp()
    {
        ShowPress(false);
        Tell(ButtonComponentState.ButtonUp);
    }

    public virtual void OnButtonFire()
    {
        if ((ButtonOn ? ButtonIsDownSFX : ButtonFireSFX) is { } clip) AudioManager.Instance?.PlayUISFX(clip);
        SetButtonOn(!ButtonOn);
        IsTouchLocked = false;
        Tell(ButtonComponentState.ButtonFire);
    }

    public virtual void OnButtonCancel()
    {
        ShowPress(false);
        IsTouchLocked = false;
        Tell(ButtonComponentState.ButtonCancel);
    }

    // What was switched off under the finger no longer answers it.
    void IButton.OnButtonFire()
    {
        if (IsActive) OnButtonFire();
        else OnButtonCancel();
    }

    /// <summary>Forgets the fingers on the button, and so the press.</summary>
    public virtual void CancelButton()
    {
        if (ButtonCtrl is null) return;
        ButtonCtrl.TouchHandler.ClaimedTouches.Clear();
        OnButtonCancel();
    }

    public override void NotifyObservers(object? args = null)
    {
        base.NotifyObservers(args);
        if (ButtonCtrl is not null) ButtonCtrl.CurrentButtonState = ButtonComponentState.ButtonIdle;
    }

    protected override void OnFirstFrame()
    {
        if (ButtonCtrl is null) SetButtonOn(ButtonOn);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        ButtonCtrl?.UnregisterTouchComponent();
        ButtonCtrl = null;
    }

    private void Tell(ButtonComponentState state)
    {
        if (ButtonCtrl is null) return;
        ButtonCtrl.CurrentButtonState = state;
        NotifyObservers(ButtonStates.AsObject(state));
    }

    private void ShowPress(bool isPressed)
    {
        if (!ShowsPress) return;
        ShowFace(isPressed);
        if (SwitchIconOnButtonPress) ShowIcon(isPressed);
    }

    private void ShowFace(bool on)
    {
        if (_animatedSprite.Exists()) _animatedSprite.Play(on ? ButtonOnAnimationId : ButtonOffAnimationId);
        else Switch(Sprite, on ? ButtonOnSpriteName : ButtonOffSpriteName);
    }

    private void ShowIcon(bool on) => Switch(IconSprite, on ? ButtonOnIconSpriteName : ButtonOffIconSpriteName);

    private static void Switch(OrvelSprite? sprite, string name)
    {
        if (sprite.Exists() && name.Length > 0) sprite.SwitchSprite(name);
    }
}
