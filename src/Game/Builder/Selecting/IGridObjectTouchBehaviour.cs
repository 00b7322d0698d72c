namespace Orvel.Racing.Builder;

/// <summary>Has a say when a piece is let go. The piece may have been destroyed by a behaviour before this one.</summary>
public interface IGridObjectTouchBehaviour
{
    eGridObjectTouchPriority Priority { get; }

    /// <summary>Before the piece is placed. True takes the piece over, and it isn't placed; the argument is who has done so already.</summary>
    bool OnGridObjectDeselected(GridObject gridObject, IGridObjectTouchBehaviour? interceptingTouchBehaviour) => false;

    /// <summary>After it was placed, or not.</summary>
    void OnPostProcessGridObjectDeselected(GridObject gridObject)
    {
    }
}
