namespace Orvel.TouchInput.Components;

/// <summary>What a touchable last heard of its finger.</summary>
public enum TouchableComponentState
{
    TouchBegan = 0,
    TouchMoved = 1,
    TouchEnded = 2,
    TouchCancel = 3,
}

/// <summary>Tells its owner of a finger; a lift and a cancel both arrive as an end, once a gesture.</summary>
public sealed class TouchableComponent : BaseTouchComponent
{
    private readonly ITouchable _touchable;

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
        return _touchable.OnTouchBegan(touch);
    }

    public override void FingerMove(TouchEvent touch)
    {
        TouchComponentState = TouchableComponentState.TouchMoved;
        _touchable.OnTouchMoved(touch);
    }

    public override void FingerEnd(TouchEvent touch)
    {
        if (TouchComponentState == TouchableComponentState.TouchCancel) return;
        TouchComponentState = TouchableComponentState.TouchEnded;
        _touchable.OnTouchEnded(touch);
    }

    public override void FingerCancel(TouchEvent touch)
    {
        if (TouchComponentState == TouchableComponentState.TouchEnded) return;
        TouchComponentState = TouchableComponentState.TouchCancel;
        _touchable.OnTouchEnded(touch);
    }
}
