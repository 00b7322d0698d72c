namespace Orvel.TouchInput.Components;

/// <summary>Stands between the touch manager and a component, and tells it of fingers in its own words.</summary>
public abstract class BaseTouchComponent : ITouchHandler
{
    private readonly SceneObject _owner;

    protected BaseTouchComponent(Component owner)
    {
        _owner = owner.SceneObject;
        TouchHandler = new TouchHandler { Delegate = this };
    }

    public virtual SceneObject? Owner => _owner;

    public TouchHandler TouchHandler { get; }

    /// <summary>Takes fingers from now on. Without a touch manager only the priority is kept.</summary>
    public void RegisterTouchComponent(TouchPriority priority = TouchPriority.Lowest)
    {
        TouchHandler.Priority = priority;
        if (!TouchManager.IsInstanceNull) TouchManager.Instance.AddTouchHandler(TouchHandler);
    }

    public void UnregisterTouchComponent()
    {
        if (!TouchManager.IsInstanceNull) TouchManager.Instance.RemoveTouchHandler(TouchHandler);
    }

    public abstract bool FingerBegin(TouchEvent touch);

    public virtual void FingerCancel(TouchEvent touch)
    {
    }

    public virtual void FingerEnd(TouchEvent touch)
    {
    }

    public virtual void FingerMove(TouchEvent touch)
    {
    }

    /// <summary>The owner as what a kind of touch component needs; one that isn't is a mistake of the caller's.</summary>
    private protected static T OwnerAs<T>(Component owner, string component) where T : class =>
        owner as T ?? throw new ArgumentException($"The object must implement {typeof(T).Name} to use a {component}: {owner}", nameof(owner));
}
