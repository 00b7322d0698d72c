namespace Orvel.UI.Scrollers;

/// <summary>How far the touch of a container has come. At rest it reads <see cref="TouchFail"/>.</summary>
public enum ItemContainerTouchStates
{
    TouchStart = 0,
    TouchMove = 1,
    TouchEnd = 2,
    TouchFail = 3,
}

/// <summary>What the touch of a container turned out to be.</summary>
public enum ItemContainerTouchSubStates
{
    TouchFail = 0,
    TouchTap = 1,

    /// <summary>The item was pulled out of the list.</summary>
    TouchDrag = 2,
}
