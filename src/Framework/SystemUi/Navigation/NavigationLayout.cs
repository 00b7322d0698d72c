namespace Orvel.SystemUi;

/// <summary>
/// Base class for the keyboard navigation of a screen. Connects the controls at the start, and after each layout that
/// <see cref="CanvasElementEvents"/> reports.
/// </summary>
public abstract class NavigationLayout : Behaviour
{
    public CanvasElementEvents? CanvasElementEvents { get; private set; }

    public abstract void UpdateNavigationLinks();

    public virtual void Initialize(CanvasElementEvents events)
    {
        StopFollowing();
        CanvasElementEvents = events;
        UpdateNavigationLinks();
        events.LayoutCompleted += UpdateNavigationLinks;
        events.Rebuilt += UpdateNavigationLinks;
    }

    protected override void OnDestroy() => StopFollowing();

    private void StopFollowing()
    {
        if (CanvasElementEvents is not { } events) return;
        events.LayoutCompleted -= UpdateNavigationLinks;
        events.Rebuilt -= UpdateNavigationLinks;
    }
}
