namespace Orvel.TouchInput.Components;

/// <summary>Reacts when a finger lands, not when it lifts.</summary>
public sealed class TappableComponent : BaseTouchComponent
{
    private readonly ITappable _tappable;

    /// <param name="owner">An <see cref="ITappable"/> component.</param>
    public TappableComponent(Component owner)
        : base(owner)
    {
        _tappable = OwnerAs<ITappable>(owner, nameof(TappableComponent));
        TouchHandler.SwallowsTouches = true;
    }

    public override bool FingerBegin(TouchEvent touch) => _tappable.OnTapped(touch);
}
