namespace Orvel.TouchInput.Components;

/// <summary>What a touchable last heard of its finger.</summary>
public enum TouchableComponentState
{
    TouchBegan = 0,
    TouchMoved = 1,
    TouchEnded = 2,
    TouchCancel = 3,
}

/// <summary>Tells its owner of fingers; a lift and a cancel both arrive as an end, once for each finger.</summary>
public sealed class TouchableComponent : BaseTouchComponent
{
    private readonly ITouchable _touchable;
    private readonly HashSet<int> _fingers = [];

    /// <param name="owner">An <see cref="ITouchable"/> component.</param>
    /// <param name="swallowsTouches">Keeps fingers that are taken from what lies behind.</param>
    public TouchableComponent(Component owner, bool swallowsTouches)
        : base(owner)
    {
        _touchable = OwnerAs<ITouchable>(owner, nameof(TouchableComponent));
        TouchHandler.SwallowsTouches = swallowsTouches;
    }

    public TouchableComponentState TouchComponentState { get; private set; } = TouchableComponentState.TouchCancel;

    public override bool FingerBegin(TouchEvent touch)
    {
        TouchComponentState = TouchableComponentState.TouchBegan;
        _fingers.Add(touch.FingerId);
        return _touchable.OnTouchBegan(touch);
    }

    public override void FingerMove(TouchEvent touch)
    {
        TouchComponentState = TouchableComponentState.TouchMoved;
        _touchable.OnTouchMoved(touch);
    }

    public override void FingerEnd(TouchEvent touch) => End(touch, TouchableComponentState.TouchEnded);

    public override void FingerCancel(TouchEvent touch) => End(touch, TouchableComponentState.TouchCancel);

    // The owner may cancel all fingers when it hears of the end of one.
    private void End(TouchEvent touch, TouchableComponentState state)
    {
        if (!_fingers.Remove(touch.FingerId)) return;
        TouchComponentState = state;
        _touchable.OnTouchEnded(touch);
    }
}
