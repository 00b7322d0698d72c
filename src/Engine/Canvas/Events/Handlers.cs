namespace Orvel.Engine.UI;

/// <summary>Hears that a pointer is over its object or one below it.</summary>
public interface IPointerHoverHandler
{
    void OnPointerEnter(Pointer pointer);

    void OnPointerExit(Pointer pointer);
}

/// <summary>Takes a pointer that goes down on its object or below it. It hears of the end wherever that happens.</summary>
public interface IPointerPressHandler
{
    void OnPointerDown(Pointer pointer);

    void OnPointerUp(Pointer pointer);
}

/// <summary>Hears that a pointer went down and up on it, and that nobody else dragged it away.</summary>
public interface IPointerClickHandler
{
    void OnPointerClick(Pointer pointer);
}

/// <summary>Follows a pointer that went down on its object or below it, once that has moved far enough.</summary>
public interface IDragHandler
{
    void OnBeginDrag(Pointer pointer);

    void OnDrag(Pointer pointer);

    void OnEndDrag(Pointer pointer);
}

/// <summary>Hears the wheel while the mouse is over it.</summary>
public interface IScrollHandler
{
    /// <param name="notches">Up is positive.</param>
    void OnScroll(float notches);
}

/// <summary>Can have the selection, and then hears the keys.</summary>
public interface ISelectHandler
{
    void OnSelect();

    void OnDeselect();

    /// <summary>Enter or the space bar.</summary>
    void OnSubmit();

    /// <summary>An arrow key.</summary>
    void OnMove(MoveDirection direction);
}

public enum MoveDirection
{
    Up,
    Down,
    Left,
    Right,
}

/// <summary>Finds and calls the running handlers of objects.</summary>
internal static class Handlers
{
    /// <summary>The nearest object, from this one upwards, that has a handler of that kind.</summary>
    public static SceneObject? Above<T>(SceneObject? start) where T : class
    {
        for (var at = start.IfExists()?.Transform; at is not null; at = at.Parent)
            foreach (var component in at.SceneObject.Components)
                if (component is T and Behaviour { IsActiveAndEnabled: true }) return at.SceneObject;
        return null;
    }

    public static void Tell<T, TValue>(SceneObject? owner, TValue value, Action<T, TValue> call) where T : class
    {
        for (var i = 0; owner.Exists() && i < owner.Components.Count; i++)
        {
            try
            {
                if (owner.Components[i] is T handler and Behaviour { IsActiveAndEnabled: true }) call(handler, value);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, owner);
            }
        }
    }
}
