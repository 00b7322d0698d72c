namespace Orvel.TouchInput.Components;

/// <summary>Keeps fingers on this object's colliders from everything behind it that has no better priority.</summary>
public partial class TouchBlocker : Behaviour
{
    /// <summary>Lower values come first.</summary>
    [Copied] public TouchPriority Priority = TouchPriority.Interface6;

    public BlockingComponent? BlockingComponent { get; private set; }

    protected override void OnFirstFrame()
    {
        BlockingComponent = new BlockingComponent(this);
        BlockingComponent.RegisterTouchComponent(Priority);
    }

    protected override void OnDestroy()
    {
        BlockingComponent?.UnregisterTouchComponent();
        BlockingComponent = null;
    }
}
