namespace Orvel.TouchInput.Components;

/// <summary>Follows one finger at a time.</summary>
public sealed class SliderComponent : BaseTouchComponent
{
    private readonly ITouchable _slider;

    /// <param name="owner">An <see cref="ITouchable"/> component.</param>
    public SliderComponent(Component owner)
        : base(owner)
    {
        _slider = OwnerAs<ITouchable>(owner, nameof(SliderComponent));
        TouchHandler.SwallowsTouches = true;
    }

    public override bool FingerBegin(TouchEvent touch) => TouchHandler.ClaimedTouches.Count == 0 && _slider.OnTouchBegan(touch);

    public override void FingerMove(TouchEvent touch) => _slider.OnTouchMoved(touch);

    public override void FingerEnd(TouchEvent touch) => _slider.OnTouchEnded(touch);

    public override void FingerCancel(TouchEvent touch) => _slider.OnTouchEnded(touch);
}
