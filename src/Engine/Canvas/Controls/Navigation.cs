namespace Orvel.Engine.UI;

/// <summary>Which arrow keys lead from a control to the nearest other.</summary>
public enum NavigationMode
{
    /// <summary>The control is never chosen by keys.</summary>
    None = 0,
    Horizontal = 1,
    Vertical = 2,
    Automatic = 3,

    /// <summary>They lead to the neighbours that are named.</summary>
    Explicit = 4,
}

/// <summary>Where the arrow keys lead from a control.</summary>
[Record]
public partial struct Navigation
{
    public NavigationMode Mode;

    /// <summary>Beyond the last control of a row or a column comes the first.</summary>
    public bool WrapAround;

    public Selectable? Up;
    public Selectable? Down;
    public Selectable? Left;
    public Selectable? Right;
}
