namespace Orvel.TouchInput;

/// <summary>What the touch manager knows of one receiver: how it takes fingers, and which it holds.</summary>
public sealed class TouchHandler
{
    public const TouchPriority DefaultPriority = TouchPriority.Lowest;
    public const TouchPriority HighestPriority = TouchPriority.Critical;

    /// <summary>A finger that this handler takes is offered to nobody behind it.</summary>
    public bool SwallowsTouches;

    /// <summary>Off, it refuses every new finger.</summary>
    public bool IsEnabled = true;

    /// <summary>The receiver; set before the handler is registered.</summary>
    public ITouchHandler? Delegate;

    /// <summary>Takes fingers also while others are down.</summary>
    public bool HandleMultipleTouch;

    /// <summary>With <see cref="HandleMultipleTouch"/>, a new finger cancels those that the handler held.</summary>
    public bool ShouldCancelPreviousTouches;

    public TouchPriority Priority { get; set; } = DefaultPriority;

    /// <summary>The fingers that the handler holds, each with the event with which it began.</summary>
    public Dictionary<int, TouchEvent> ClaimedTouches { get; } = [];

    /// <summary>Offers a finger; the touch manager notes it when the answer is yes.</summary>
    public bool TouchBegan(TouchEvent touch)
    {
        if (!IsEnabled || Delegate is null) return false;
        if (!HandleMultipleTouch && !IsOnlyFinger()) return false;
        if (HandleMultipleTouch && ShouldCancelPreviousTouches) CancelPreviousTouches(touch);
        return Delegate.FingerBegin(touch);
    }

    public void TouchMoved(TouchEvent touch) => Delegate?.FingerMove(touch);

    public void TouchEnded(TouchEvent touch) => Delegate?.FingerEnd(touch);

    public void TouchCanceled(TouchEvent touch) => Delegate?.FingerCancel(touch);

    /// <summary>Ends every gesture that the handler holds with a cancel at the place where it began.</summary>
    public void CancelAllTouches() => Cancel(null);

    /// <summary>Cancels every finger but the new one, and forgets them all.</summary>
    public void CancelPreviousTouches(TouchEvent newTouch) => Cancel(newTouch.FingerId);

    public override string ToString()
    {
        var owner = Delegate?.Owner.IfExists();
        return FormattableString.Invariant(
            $"[TouchHandler: priority={Priority}, owner={owner?.Name ?? "NULL"}, depth={owner?.Transform.Position.Z ?? float.NaN}]");
    }

    // One that lands in the frame in which the other lifts counts as alone.
    private static bool IsOnlyFinger()
    {
        var fingers = Touches.Fingers;
        if (fingers.Count != 2) return fingers.Count < 2;
        FingerPhase first = fingers[0].Phase, second = fingers[1].Phase;
        return (first == FingerPhase.Began && second >= FingerPhase.Ended) || (second == FingerPhase.Began && first >= FingerPhase.Ended);
    }

    // The receiver may change the claims while it is told.
    private void Cancel(int? spared)
    {
        Span<int> held = stackalloc int[ClaimedTouches.Count];
        var count = 0;
        foreach (var id in ClaimedTouches.Keys) held[count++] = id;
        foreach (var id in held)
            if (id != spared && ClaimedTouches.Remove(id, out var touch))
                Guard.Call(this, handler => handler.TouchCanceled(touch with { Phase = FingerPhase.Canceled }));
        ClaimedTouches.Clear();
    }
}
