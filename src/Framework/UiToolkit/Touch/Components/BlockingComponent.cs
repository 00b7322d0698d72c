namespace Orvel.TouchInput.Components;

/// <summary>Takes every finger and does nothing with it.</summary>
public sealed class BlockingComponent : BaseTouchComponent
{
    public BlockingComponent(Component owner)
        : base(owner) => (TouchHandler.SwallowsTouches, TouchHandler.HandleMultipleTouch) = (true, true);

    public override bool FingerBegin(TouchEvent touch) => true;

    public override void FingerCancel(TouchEvent touch)
    {
    }

    public override void FingerEnd(TouchEvent touch)
    {
    }

    public override void FingerMove(TouchEvent touch)
    {
    }
}
