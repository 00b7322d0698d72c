namespace Orvel.TouchInput.Components;

/// <summary>Takes every finger and does nothing with it.</summary>
public sealed class BlockingComponent : BaseTouchComponent
{
    public BlockingComponent(Component owner)
        : base(owner)
    {
        TouchHandler.SwallowsTouches = true;
        TouchHandler.HandleMultipleTouch = true;
    }

    public override bool FingerBegin(TouchEvent touch) => true;
}
