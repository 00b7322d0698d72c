namespace Orvel.TouchInput.Components;

/// <summary>What a button last heard of its fingers.</summary>
public enum ButtonComponentState
{
    ButtonIdle = 0,
    ButtonDown = 1,
    ButtonUp = 2,
    ButtonCancel = 3,
    ButtonFire = 4,
}

/// <summary>Turns fingers into presses: sliding off lets go, sliding back presses again, lifting on the button fires it.</summary>
public sealed class ButtonComponent : BaseTouchComponent
{
    /// <summary>Kept by the button itself.</summary>
    public ButtonComponentState CurrentButtonState;

    /// <summary>A finger that gets so far from where it landed cancels the press, in pixels; 0 for never.</summary>
    public float CancelThreshold;

    /// <summary>Each finger that lifts on the button fires it; otherwise only the last does.</summary>
    public bool FiresForEachFinger;

    private readonly IButton _button;
    private Vector2 _fingerBeginPosition;

    public ButtonComponent(IButton owner)
        : base(owner as Component ?? throw new ArgumentException($"A button must be a component, {owner} is none.", nameof(owner)))
    {
        _button = owner;
        TouchHandler.SwallowsTouches = true;
    }

    public override bool FingerBegin(TouchEvent touch)
    {
        _fingerBeginPosition = touch.Position;
        return _button.OnButtonDown();
    }

    public override void FingerMove(TouchEvent touch)
    {
        if (CancelThreshold > 0f && Vector2.Distance(_fingerBeginPosition, touch.Position) >= CancelThreshold) TouchHandler.CancelAllTouches();
        if (IsUnderFinger(null)) _button.OnButtonDown();
        else _button.OnButtonUp();
    }

    public override void FingerEnd(TouchEvent touch)
    {
        var isPressed = IsUnderFinger(touch.FingerId);
        if (isPressed && !FiresForEachFinger) return;
        if (IsUnder(touch.FingerId)) _button.OnButtonFire();
        else if (!isPressed) _button.OnButtonCancel();
        // Another finger still presses it.
        if (IsUnderFinger(touch.FingerId)) _button.OnButtonDown();
    }

    public override void FingerCancel(TouchEvent touch)
    {
        _button.OnButtonCancel();
        // A palm was taken off the screen, and a finger goes on.
        if (FiresForEachFinger && IsUnderFinger(touch.FingerId)) _button.OnButtonDown();
    }

    private bool IsUnderFinger(int? ignored)
    {
        foreach (var id in TouchHandler.ClaimedTouches.Keys)
            if (id != ignored && IsUnder(id)) return true;
        return false;
    }

    private bool IsUnder(int fingerId)
    {
        // What lay under a finger that rests may have been hidden since.
        if (Owner is not { IsActive: true } || !TouchManager.Instance.PreviousTouchHits.TryGetValue(fingerId, out var hits)) return false;
        foreach (var hit in hits)
            if (hit.ColliderTransform.Exists() && hit.ColliderTransform.SceneObject == Owner) return true;
        return false;
    }
}
